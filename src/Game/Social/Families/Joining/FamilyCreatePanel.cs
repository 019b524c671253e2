using QXGame;

namespace QXFamily;

/// <summary>Where a family begins: with a name.</summary>
public class FamilyCreatePanel : Component
{
    public const int Price = 300;

    private const int LeastLevel = 5;

    public TextField nameInput;
    public SceneObject TooltipContainer;
    public WQTooltip? TooltipPrefab;
    public FamilyCrest crest;

    public override void Start() => nameInput.Enter();

    public override void Update() => crest.Show(nameInput.Text);

    public override void OnDestroy() => WQTooltip.DismissAllTooltips();

    [Callable]
    public void OnSend()
    {
        var name = nameInput.Text.Trim();
        if (NameManager.Instance?.checkRightfulForFamily(name) is { } problem)
        {
            nameInput.Text = "";
            nameInput.Enter();
            WQTooltip.AddTooltip(TooltipContainer, TooltipPrefab, problem);
        }
        else if (WQLevelManager.CurLevel < LeastLevel)
            MarketTools.Notice("family_found_level");
        else
            GemPurchase.Ask(Price, "Family", "Found", () => TrySendCreation(name));
    }

    /// <summary>The gems are taken when the server has said yes.</summary>
    internal static void TrySendCreation(string name) => FamilyHelper.Send(NetProtocols.C_UI_CREATE_ALLY, _ =>
    {
        InventoryHelper.Currency?.Remove(InventoryHelper.HardCurrency, Price, "FoundFamily");
        WQEngineNotifications.RaiseSound("sndFamilyJoin");
        WQUIManager.Instance?.CloseAllDialogs(false);
        ToasterHelper.ShowInfoToaster(GameText.Of("family_founded_short", name), 1.5f);
        FamilyHelper.TryEnterFamily();
    }, null, "ssibh", name, GameRegister.getPlayerName(), IconManager.OwnHeadId, Prefs.GetInt("QxVip"), WQLevelManager.CurLevel);
}
