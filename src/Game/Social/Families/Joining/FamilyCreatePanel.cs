using QXGame;

namespace QXFamily;

/// <summary>The dialog in which the player founds a family and gives it a name.</summary>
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
        // A player who types again has read what was wrong.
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
            GemPurchase.Ask(Price, "Family", "Found", () => FamilyListPanel.UnlessInFamily(() => TrySendCreation(name)));
    }

    /// <summary>Founds a family. The gems are taken with the server's answer, or else when the server first tells of the family.</summary>
    internal static void TrySendCreation(string name)
    {
        Prefs.SetString(Asked, name);
        FamilyHelper.Send(
            NetProtocols.C_UI_CREATE_ALLY, _ => Welcome(name), null, "ssibh",
            name, GameRegister.getPlayerName(), IconManager.OwnHeadId, GameRegister.VipLevel, WQLevelManager.CurLevel);
    }

    /// <summary>Takes the gems for a family that was founded although the answer got lost.</summary>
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
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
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
