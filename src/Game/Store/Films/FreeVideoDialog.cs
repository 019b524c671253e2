namespace Shopvane;

/// <summary>Lets the player choose one of three cards after a film. The prize depends on how many films there were today, not on luck.</summary>
public sealed class FreeVideoDialog : Component
{
    private const string Collects = "FreeVideoCollects";
    private const int Exceed = 2;
    private const float OthersAfter = 1f;

    /// <summary>The gems for the first films of a day, one after another.</summary>
    private static readonly int[] awards = [5, 2, 2];

    public FreeVideoCell[] cells = [];

    private int curAward;
    private bool clicked;

    private static string Gems => InventoryHelper.HardCurrency;

    /// <summary>Shows a film and then the cards.</summary>
    public static void Watch() =>
        QRNSDKAssist.ShowCommonDomobVideo(QRNSDKAssist.MarketGift, static () => WQUIManager.Instance?.OpenCustomDialog<FreeVideoDialog>(), "");

    public override void Awake()
    {
        var key = QRNSDKAssist.KeyOfToday(Collects);
        var before = Prefs.GetInt(key);
        Prefs.SetInt(key, before + 1);
        curAward = before < awards.Length ? awards[before] : Exceed;
        // The film was watched: the gems come even if the game ends now.
        InventoryHelper.Promise(Gems, curAward);
    }

    public void Collect(FreeVideoCell cell)
    {
        if (clicked)
            return;
        cell.Show(Gems, curAward);
        cell.Choose();
        Give(cell.Owner.Position);
        // The other cards only show prizes that can be won.
        var others = awards.ToList();
        others.Remove(curAward);
        foreach (var other in cells.Where(one => one != cell))
        {
            var award = Rng.Pick(others);
            others.Remove(award);
            other.Show(Gems, award);
            other.Turn(open: true, OthersAfter);
        }
    }

    /// <summary>A player who leaves without a choice gets the gems all the same.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        if (!clicked)
            Give(Vector3.Zero);
    }

    private void Give(Vector3 from)
    {
        clicked = true;
        InventoryHelper.KeepPromise(Gems, curAward);
        Prizes.Give(Gems, curAward, "FreeVideo", from);
        WQGameManager.RequestSaveUserBlob();
    }
}
