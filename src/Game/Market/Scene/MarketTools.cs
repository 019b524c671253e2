namespace Shopvane;

/// <summary>Small things that everybody in the market needs: who comes in, what they wear, notices, movements.</summary>
public static partial class MarketTools
{
    public const string guideNpcBuyerPrefab = "Role_Maozi_Boy";

    private static readonly string[] roleBasePrefabs = ["Role_Base_Boy", "Role_Base_Girl"];

    private static readonly string[] roleSpecialPrefabs =
        ["Role_Cunzhang_Man", "Role_Daguai_Boy", "Role_Dashu_Man", "Role_Doubi_Man", "Role_Fanpai_Man_2", "Role_Sunnv_Girl"];

    private static readonly string[] arrCashierPrefabs = ["Role_Dianyuan_Boy", "Role_Dianyuan_Girl"];
    private static readonly Vector3 Tiny = new(0.01f, 0.01f, 1f);

    /// <summary>How many customers walk in the own market.</summary>
    public static int NpcBuyerNumber_SelfMarket { get; set; }

    /// <summary>How many walk in the visited one.</summary>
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

    /// <summary>Tells one of the market's texts for a moment.</summary>
    public static void Notice(string key, float seconds = 1.5f) => ShowMarketToaster(GameText.Of(key), seconds);

    public static WQToaster? ShowMarketToaster(string info, float time) => OnMarketLayer(ToasterHelper.ShowInfoToaster(info, time));

    /// <summary>Tells which praise level opens something.</summary>
    public static WQToaster? ShowMarketUnlockTipToaster(int level, float time) => OnMarketLayer(ToasterHelper.ShowUnockInfoToaster(level, time));

    public static Tween TweenIn(SceneObject target, Vector3 targetScale, float duration, Action? complete = null) =>
        TweenIn(target, Tiny, targetScale, duration, complete);

    public static Tween TweenIn(SceneObject target, Vector3 fromScale, Vector3 targetScale, float duration, Action? complete = null)
    {
        target.LocalScale = fromScale;
        return Tween.Scale(target, targetScale, duration).With(Ease.OutSine).Then(complete ?? (static () => { }));
    }

    /// <summary>Goes away as dialogs do.</summary>
    public static Tween TweenOut(SceneObject target, UITransitionStyle transitionStyle = UITransitionStyle.Zoom, UIScreenAnchor endAnchor = UIScreenAnchor.None) =>
        WQDialog.TweenOut(target, transitionStyle, endAnchor);

    public static Tween TweenPosition(SceneObject obj, Vector3 targetPos, float duration, Action? callback = null) =>
        Tween.Position(obj, targetPos, duration).Then(callback ?? (static () => { }));

    public static Tween TweenScale(SceneObject obj, Vector3 targetScale, float duration, Action? callback = null) =>
        Tween.Scale(obj, targetScale, duration).Then(callback ?? (static () => { }));

    public static Vector2 GetUILabelSize(Label label) => label.PrintedSize;

    /// <summary>The time units of Chinese durations in letters.</summary>
    public static string TimeUS(string time) => time.Replace("小时", "h").Replace("分钟", "m").Replace("秒", "s");

    /// <summary>Different elements in random order; all of them when there are no more.</summary>
    public static List<T> GetListsRandom<T>(List<T> list, int num)
    {
        var left = list.Distinct().ToList();
        var result = new List<T>();
        while (result.Count < num && left.Count > 0)
        {
            var i = Rng.Range(0, left.Count);
            result.Add(left[i]);
            left.RemoveAt(i);
        }
        return result;
    }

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
