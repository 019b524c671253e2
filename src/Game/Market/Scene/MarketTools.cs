namespace Shopvane;

/// <summary>Helpers for the whole market: who comes in, what they wear, notices, movements.</summary>
public static partial class MarketTools
{
    private const float PopSeconds = 0.22f;

    /// <summary>The space between the HUD's rows, as shares of the screen's height.</summary>
    private const float AboveDock = 0.125f, BelowCounters = 0.9f;

    public const string guideNpcBuyerPrefab = "Role_Maozi_Boy";

    private static readonly string[] roleBasePrefabs = ["Role_Base_Boy", "Role_Base_Girl"];

    private static readonly string[] roleSpecialPrefabs =
        ["Role_Cunzhang_Man", "Role_Daguai_Boy", "Role_Dashu_Man", "Role_Doubi_Man", "Role_Fanpai_Man_2", "Role_Sunnv_Girl"];

    private static readonly string[] arrCashierPrefabs = ["Role_Dianyuan_Boy", "Role_Dianyuan_Girl"];
    private static readonly Vector3 Tiny = new(0.01f, 0.01f, 1f);

    /// <summary>How many customers walk in the player's own market.</summary>
    public static int NpcBuyerNumber_SelfMarket { get; set; }

    /// <summary>How many customers walk in the visited market.</summary>
    public static int NpcBuyerNumber_OthersMarket { get; set; }

    /// <summary>The figure of a customer or passer-by: somebody from the street, or one of the village's characters.</summary>
    public static string GetRolePrefabByGender(int gender) => Rng.Range(0, 100) < 40 ? roleBasePrefabs[gender] : Rng.Pick(roleSpecialPrefabs);

    public static string GetCashierPrefabByGender(int gender) => arrCashierPrefabs[gender];

    public static void CountBuyers(bool inOwnMarket, int change)
    {
        if (inOwnMarket)
            NpcBuyerNumber_SelfMarket += change;
        else
            NpcBuyerNumber_OthersMarket += change;
    }

    /// <summary>Shows one of the market's texts for a moment.</summary>
    public static void Notice(string key, float seconds = 1.5f) => ShowMarketToaster(GameText.Of(key), seconds);

    public static WQToaster? ShowMarketToaster(string info, float time) => OnMarketLayer(ToasterHelper.ShowInfoToaster(info, time));

    /// <summary>Tells which praise level opens an entry of the HUD.</summary>
    public static void TellWhenItOpens(string entry)
    {
        var locked = HudEntry.Find(entry, HudPlace.Market);
        OnMarketLayer(ToasterHelper.ShowUnockInfoToaster(Label.Localise(locked.Text), locked.OpensAt, 1.5f));
    }

    /// <summary>Lets something pop up from a point.</summary>
    public static void TweenIn(SceneObject target, Vector3 targetScale, float duration)
    {
        target.LocalScale = Tiny;
        Tween.Scale(target, targetScale, duration).With(Ease.OutSine);
    }

    /// <summary>Opens a small menu over something in the market. It moves so that all of it is on the screen, between the HUD's rows.</summary>
    public static void PopUp(SceneObject menu)
    {
        if (Camera.Showing(menu.Layer) is { } camera)
        {
            var bounds = WidgetBounds.Of(menu, menu);
            var low = camera.WorldToViewport(menu.ToWorld(bounds.Min));
            var high = camera.WorldToViewport(menu.ToWorld(bounds.Max));
            var move = new Vector3(Inside(low.X, high.X, 0.01f, 0.99f), Inside(low.Y, high.Y, AboveDock, BelowCounters), 0f);
            menu.Position = camera.ViewportToWorld(camera.WorldToViewport(menu.Position) + move);
        }
        TweenIn(menu, Vector3.One, PopSeconds);

        static float Inside(float low, float high, float least, float most) => low < least ? least - low : high > most ? most - high : 0f;
    }

    /// <summary>A short form such as "1m30s", for times that stand next to a price.</summary>
    public static string ShortTime(int seconds) => WQTime.SecondsAsFormattedStringNew(seconds, (int)GameCenter.GameLanguage);

    /// <summary>Copies a template into the market, so that the market's camera sees it.</summary>
    public static T AddChild<T>(T template, SceneObject parent) where T : Component => UIHelper.AddChild(parent, template.Owner).Get<T>()!;

    public static SceneObject AddChild(SceneObject template, SceneObject parent) => UIHelper.AddChild(parent, template);

    private static WQToaster? OnMarketLayer(WQToaster? toaster)
    {
        if (toaster != null)
            UIHelper.MoveToLayer(toaster.Owner, "MarketHud");
        return toaster;
    }
}
