namespace Shopvane;

/// <summary>The cash shop. It is not open yet.</summary>
public static class StorePanel
{
    /// <summary>Seconds until the shop has new materials.</summary>
    public const int refreshGapTIme = 300;

    /// <summary>When the present materials came, in Unix seconds.</summary>
    public static long getStoreMaterialtime() => long.TryParse(Prefs.GetString("goout"), out var time) ? time : 0;
}
