using System.Globalization;

namespace Shopvane;

/// <summary>Offers packages when certain windows open, where and as often as the server wants, but never in a lesson.</summary>
public sealed class AutoBox : Component
{
    private const float Delay = 0.8f;

    /// <summary>The package for each of the server's box numbers. The last box has none, but still uses up one of the offers.</summary>
    private static readonly int?[] Gifts = [0, 2, 3, 4, 6, 8, null];

    private static readonly Dictionary<string, int> Pages = new()
    {
        ["OrderBoard"] = 1, ["EverydayWork"] = 2, ["Market"] = 3, ["Families"] = 4, ["LittleFarm"] = 5, ["TownSquare"] = 6,
        ["Restock"] = 8, ["JueseUpDialog"] = 9, ["TradeSell"] = 10, ["DailyGift"] = 11,
    };

    private const int BackFromFriends = 7;

    public override void Awake()
    {
        WQEngineNotifications.UIOpenDialog += OnDialogOpened;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UIOpenDialog -= OnDialogOpened;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
    }

    /// <returns>The package to offer; mostly null.</returns>
    internal static int? Draw(int page)
    {
        if (GameCenter.isClear || Lessons.IsOnRails() || GiftsboxEntry.All.Where(entry => entry.Place == page).ToArray() is not { Length: > 0 } entries)
            return null;
        var entry = entries[Rng.Range(0, entries.Length)];
        var key = string.Create(CultureInfo.InvariantCulture, $"AutoBoxGift{entry.Box}{page}");
        if (Prefs.GetInt(key) >= entry.Most || Rng.Range(0, 100) >= entry.Odds || entry.Box >= Gifts.Length)
            return null;
        Prefs.SetInt(key, Prefs.GetInt(key) + 1);
        return Gifts[entry.Box];
    }

    private void OnDialogOpened(string dialog)
    {
        if (Pages.TryGetValue(dialog, out var page) && Draw(page) is { } gift)
            Tween.Pause(Delay, this).InRealTime().Then(() => IAPManager_New.OpenGiftDialog(gift, IAPManager_New.OpenedInGame));
    }

    private static void OnVisitModeChanged(bool visits)
    {
        if (!visits && Draw(BackFromFriends) is { } gift)
            Attention.WhenFree(() => IAPManager_New.OpenGiftDialog(gift, IAPManager_New.OpenedInGame));
    }
}
