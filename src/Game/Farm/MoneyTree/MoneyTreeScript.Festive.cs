namespace Shopvane;

/// <summary>In winter the tree is dressed up, and while it grows there is a present under it now and then.</summary>
public sealed partial class MoneyTreeScript
{
    private const float SecondsToNextGift = 30f;
    private const string GiftIcon = "1f381";
    private const int GiftPlace = 50, CoinsAtFirst = 10;

    /// <summary>The tree stays plain until this lesson is over, as new players have enough to look at.</summary>
    private const string LastLesson = "QST_FTUE_Rangeland_05";

    /// <summary>What is hung on the tree.</summary>
    public SceneObject[] festive = [];

    /// <summary>The first and the last festive day, each as month and day. Both lie within one year.</summary>
    public Vector2 startMonthDay = new(12f, 15f), endMonthDay = new(12f, 31f);

    private bool isGift;
    private float timeTick = SecondsToNextGift;

    /// <summary>Whether it is the time of the year to dress up the tree.</summary>
    private static bool IsFestive { get; set; }

    /// <summary>Dresses up the tree and changes the farm's music at the time of the year, and undoes both afterwards.</summary>
    public void ViewChristmasTree()
    {
        if (!WQGameManager.VisitMode && WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(LastLesson) is { runtimeState: not ProtoQuestState.Complete })
            return;
        var today = Clock.LocalNow.Date;
        IsFestive = today >= DayOf(startMonthDay) && today <= DayOf(endMonthDay);
        GameSounds.FarmMusic = IsFestive ? "sndshengdan" : "sndMusicFarm";
        foreach (var part in festive)
            part.Active = IsFestive;

        DateTime DayOf(Vector2 monthDay) => new(today.Year, (int)monthDay.X, (int)monthDay.Y);
    }

    public void CreateGiftPick()
    {
        if (WQGameManager.VisitMode)
            return;
        DestroyPick();
        Float(WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, GiftIcon), isForVisitors: false, GrowingDrop);
        isGift = true;
    }

    /// <summary>Unwraps the present: a few coins or a gem, and now and then an offer with them.</summary>
    public void ShowChrismasReward()
    {
        var place = _pick.Alive()?.Owner.Position ?? Owner.Position;
        var roll = Rng.Range(0, 100);
        if (roll is >= 20 and < 40)
            WalkPet.DooberReward(InventoryHelper.HardCurrency, 1, place);
        else
            WalkPet.DooberReward(Coin, DailyCoins.RoundGrown(Coin, CoinsAtFirst), place);
        if (roll >= 40 && !GameCenter.isClear)
            IAPManager_New.OpenGiftDialog(roll < 70 ? 2 : 3, GiftPlace, odds: true);
        DestroyPick();
        CreatePick();
        timeTick = SecondsToNextGift;
    }

    private void WaitForGift()
    {
        if (!IsFestive || isGift || _pick == null || WQGameManager.VisitMode || state!.state != MoneyTreeState.MT_STATE_GROWING)
            return;
        timeTick -= Clock.Delta;
        if (timeTick <= 0f)
            CreateGiftPick();
    }
}
