using System.Globalization;

namespace Shopvane;

/// <summary>"+25" with a picture, rising from where something was earned. It only shows the reward; the caller grants it.</summary>
public class FloatingReward : Component
{
    private const string FloatingRewardPrefabPath = "FloatingRewardPrefab";

    private float time;

    public string CountTextFormat = "+{0}";
    public Label CountText;
    public Sprite ItemIcon;
    public float flyDuration = 1.2f;

    /// <summary>Seconds between the labels of one batch.</summary>
    public float interval = 0.4f;

    /// <summary>How far a label rises, in UI units: enough to stay clear of the next one in its batch.</summary>
    public float rise = 102f;

    private static FloatingReward? Prefab => Assets.Load<FloatingReward>(FloatingRewardPrefabPath);

    /// <param name="item">The item whose picture is shown.</param>
    /// <param name="index">The position in a batch; later labels appear later.</param>
    /// <param name="text">A text with "{0}" for the amount. If it is empty, and for later labels of a batch, "+{0}" is shown.</param>
    public static void CreateFloatingRewardByItem(Vector3 position, string item, int count, int index, string text) =>
        CreateFloatingRewardByIcon(position, Currency.IconOf(item), count, index, text);

    public static void CreateFloatingRewardByIcon(Vector3 position, string icon, int count, int index, string text)
    {
        if (index > 0 && Prefab is { } template)
            CoroutineHelper.StartYieldWaitSecondsCallback(index * template.interval, () => CreateFloatingRewardByIconImmediate(position, icon, count, ""));
        else
            CreateFloatingRewardByIconImmediate(position, icon, count, text);
    }

    public override void Start()
    {
        time = flyDuration;
        Tween.Y(Owner, Owner.LocalPosition.Y + rise, flyDuration).With(Ease.Linear);
    }

    public override void Update()
    {
        time -= Clock.Delta;
        if (time < 0f)
            Destroy(Owner);
    }

    private static void CreateFloatingRewardByIconImmediate(Vector3 position, string icon, int count, string text)
    {
        if (Prefab is not { } template || WQUIManager.Instance == null)
            return;
        var made = Instantiate(template, WQUIManager.Instance.Owner);
        made.CountText.Text = string.Format(CultureInfo.CurrentCulture, text.Length > 0 ? text : made.CountTextFormat, LocaleFormatter.formatNumber(count));
        made.ItemIcon.SetSpriteToFit(icon);
        made.Owner.Position = position;
    }
}
