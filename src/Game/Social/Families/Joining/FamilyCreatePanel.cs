using QXGame;

namespace QXFamily;

/// <summary>Where a family begins: with a name.</summary>
public class FamilyCreatePanel : Component
{
    public const int Price = 300;

    private const int LeastLevel = 5;
    private const string Asked = "Family_Founding";

    public TextField nameInput;
    public SceneObject TooltipContainer;
    public WQTooltip? TooltipPrefab;
    public FamilyCrest crest;

    public override void Start() => nameInput.Enter();

    public override void Update()
    {
        crest.Show(nameInput.Text);
        // Whoever types again knows what was wrong.
        if (nameInput.Text.Length > 0)
            WQTooltip.DismissAllTooltips();
    }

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

    /// <summary>The gems are taken when the server has said yes, or else when it first tells of the family.</summary>
    internal static void TrySendCreation(string name)
    {
        Prefs.SetString(Asked, name);
        FamilyHelper.Send(
            NetProtocols.C_UI_CREATE_ALLY, _ => Welcome(name), null, "ssibh",
            name, GameRegister.getPlayerName(), IconManager.OwnHeadId, GameRegister.VipLevel, WQLevelManager.CurLevel);
    }

    /// <summary>The answer may have been lost on its way, and the family is there all the same.</summary>
    internal static void Settle(FamilyInfo own)
    {
        if (own.leaderId == SocialNet.UserID)
            Pay(own.name);
        Prefs.DeleteKey(Asked);
    }

    private static void Welcome(string name)
    {
        Pay(name);
        WQEngineNotifications.RaiseSound("sndFamilyJoin");
        WQUIManager.Instance?.CloseAllDialogs(false);
        ToasterHelper.ShowInfoToaster(GameText.Of("family_founded_short", name), 1.5f);
        FamilyHelper.TryEnterFamily();
    }

    private static void Pay(string name)
    {
        if (Prefs.GetString(Asked) != name)
            return;
        Prefs.DeleteKey(Asked);
        InventoryHelper.Currency?.Remove(InventoryHelper.HardCurrency, Math.Min(Price, InventoryHelper.CountOf(InventoryHelper.HardCurrency)), "FoundFamily");
        WQGameManager.RequestSaveUserBlob();
    }
}
