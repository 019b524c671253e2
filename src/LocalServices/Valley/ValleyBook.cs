using QX.Vdk.VLocalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The little that the valley has to save, such as how long the player has been here and who has asked for friendship.</summary>
public sealed class ValleyBook : SavedComponent
{
    private readonly List<FriendshipRequest> requests = [];
    private const float SecondsBetweenHelp = 60f;
    private const int LevelsForLetter = 10;

    private int daysPlayed, daysAway, lastDay, lastRequest, lastHelp, levelTold;
    private float helpTimer;
    private List<string> takings = [], owed = [], gifts = [];

    public static ValleyBook? Instance { get; private set; }

    public float Age => daysPlayed + Valley.Rules.Growth.ADayAway * daysAway;

    /// <summary>What the market took in on the last days of play, the latest at the end.</summary>
    public IEnumerable<int> Takings => takings.Select(static text => int.TryParse(text, out var sum) ? sum : 0);

    /// <summary>What waits for the player at the network, each as "kind|number|day".</summary>
    public IReadOnlyList<string> Gifts => gifts;

    public override void Attached() => Instance = this;

    public override void Start()
    {
        LocalMail.WishGranted += ThankForGoods;
        RedPacketList.ShareTaken += LocalRedPackets.NoteShare;
        WQEngineNotifications.DeedDone += OnDeed;
        MoveIn();
    }

    public override void OnDestroy()
    {
        LocalMail.WishGranted -= ThankForGoods;
        RedPacketList.ShareTaken -= LocalRedPackets.NoteShare;
        WQEngineNotifications.DeedDone -= OnDeed;
    }

    /// <summary>Opens the neighbours' shops in the street.</summary>
    public static void MoveIn()
    {
        var shops = MarketConfManager.instance!.lstPlayersConf;
        foreach (var one in Valley.People.Where(static one => one.Suit.Length > 0))
            IconManager.AddNeighbour(one.Face, one.Sex, one.Suit);
        foreach (var one in Valley.People.Append(Valley.Mara))
            if (!shops.Exists(shop => (ulong)shop.uid == one.Id))
                shops.Add(new PlayerConf { uid = (int)one.Id, gender = one.Sex, name = $"{one.NameZh}|{one.EnglishName}", headIcon = one.Face });
        ShowPraise();
        FriendSystemServerManager.Instance!.Friend_Ask_Num_Max = Valley.Rules.Friends.AskedADay;
        // With many friends nobody else asks to be one, but the player may go on inviting the others.
        FriendSystemManager.frienCountLimit = Valley.People.Append(Valley.Mara).Count();
    }

    public override void Update()
    {
        if (!WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode)
            return;
        var today = Clock.Today;
        TellOfLevel();
        Help(today);
        if (today <= lastDay)
        {
            // Setting the clock back brings no new letters, but doesn't delay tomorrow's either.
            lastDay = today;
            return;
        }
        // Comes before the neighbours grow, so that the ranks that the player saw last are the ones that pay.
        LocalContests.EndThoseThatAreOver();
        if (lastDay == 0)
        {
            ValleyPost.Send("welcome", Valley.Mara);
            foreach (var friend in Valley.Rules.Friends.AtFirst)
                FriendSystemServerManager.Instance!.AddFriend(friend, initiative: true);
        }
        else
            (daysPlayed, daysAway) = (daysPlayed + 1, daysAway + today - lastDay - 1);
        var away = lastDay == 0 ? 0 : Math.Max(0, today - lastDay - 1);
        var isFirst = lastDay == 0;
        lastDay = today;
        if (!isFirst && WQLevelManager.CurLevel >= Valley.Rules.Friends.AsksFromLevel)
        {
            ValleyPost.Deliver(today, away, owed);
            owed.Clear();
        }
        ShowPraise();
        AskForFriendship(today);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <param name="kind">"gift", "gift_request" or "welcome_gift".</param>
    public void Give(string kind, ulong from, int day)
    {
        gifts.Add($"{kind}|{from}|{day}");
        WQGameManager.RequestSaveUserBlob();
    }

    public void TakeAway(string gift) => gifts.Remove(gift);

    /// <summary>Lets a neighbour write a letter of this kind tomorrow. One of a kind is enough.</summary>
    public void Promise(string kind, ulong from)
    {
        if (owed.Contains($"{kind}|{from}"))
            return;
        owed.Add($"{kind}|{from}");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>How many neighbours will write a letter of this kind tomorrow.</summary>
    public int Promised(string kind) => owed.Count(promise => promise.StartsWith(kind + "|", StringComparison.Ordinal));

    /// <summary>Saves a day's takings, by which rivals set their aims.</summary>
    public void NoteTakings(int sum)
    {
        takings = [.. takings.Append($"{sum}").TakeLast(Valley.Rules.Rivals.LastResults)];
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        // If the clock was ahead, these days are today's at the latest.
        var today = Clock.Today;
        daysPlayed = fields.Value("daysPlayed", daysPlayed);
        daysAway = fields.Value("daysAway", daysAway);
        lastDay = fields.Value("lastDay", lastDay);
        lastRequest = Math.Min(today, fields.Value("lastRequest", lastRequest));
        takings = fields.Texts("takings", takings);
        owed = fields.Texts("owed", owed);
        gifts = fields.Texts("gifts", gifts);
        lastHelp = Math.Min(today, fields.Value("lastHelp", lastHelp));
        levelTold = fields.Value("levelTold", levelTold);
        fields.Records("requests", requests);
    }

    /// <summary>Lets Mara write once the player has settled in, and again at every tenth level.</summary>
    private void TellOfLevel()
    {
        var level = WQLevelManager.CurLevel;
        if (level < Valley.Rules.Friends.AsksFromLevel || levelTold > 0 && level / LevelsForLetter <= levelTold / LevelsForLetter)
            return;
        ValleyPost.Send(levelTold == 0 ? "first-day" : $"level-{level / LevelsForLetter * LevelsForLetter}", Valley.Mara);
        levelTold = level;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Lets a friend raid the money tree, or bring a speed seed every few days, as soon as there is something to use it on.</summary>
    private void Help(int today)
    {
        if ((helpTimer += Clock.Delta) < SecondsBetweenHelp || !Attention.IsFree)
            return;
        helpTimer = 0f;
        if (HUD.Instance is { Owner.ActiveInHierarchy: true }
            && Valley.FriendsButMara.MinBy(one => one.Luck(today, Draw.Raid)) is { } guest
            && LocalTrees.ShakeOwn() is { } coins)
            TellOfTree(guest, coins);
        if (today - lastHelp < Valley.Rules.Helps.EveryDays || WQLevelManager.CurLevel < Valley.Rules.Visits.FromLevel || !NeighbourHelp.Come())
            return;
        lastHelp = today;
        WQGameManager.RequestSaveUserBlob();
    }

    private void ThankForGoods(ulong neighbour) => Promise("thanks-goods", neighbour);

    /// <summary>Notes what the player's market takes in. The game server isn't asked: a computer that has just woken up isn't connected yet.</summary>
    private static void OnDeed(DeedKind kind, int amount, long which)
    {
        if (kind == DeedKind.Income)
            LocalContests.NoteTakings();
    }

    private static void TellOfTree(Neighbour guest, int coins)
    {
        MoneyTreeManager.Instance!.LookAgain();
        ValleyInbox.TellOfRaid(guest, coins);
        var text = coins > 0 ? "MoneyTree_Shaken" : "MoneyTree_Guarded";
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", text, "name", guest.Name, "coins", LocaleFormatter.formatNumber(Math.Abs(coins))) ?? "", 4f);
        if (coins < 0)
            ValleyPost.Send("sorry-raid", guest);
    }

    private static void ShowPraise()
    {
        foreach (var shop in MarketConfManager.instance!.lstPlayersConf)
            if (Valley.Find((ulong)shop.uid) is { } owner)
                shop.praise = owner.Praise;
    }

    /// <summary>
    /// If it is time, lets the neighbour whose farm is most like the player's ask for friendship. One who was refused may ask again, but much later.
    /// </summary>
    private void AskForFriendship(int today)
    {
        var (rule, market) = (Valley.Rules.Friends, FriendSystemServerManager.Instance!);
        var friends = market.Friends.Count();
        var step = Array.FindIndex(rule.UpToFriends, most => friends < most);
        if (WQLevelManager.CurLevel < rule.AsksFromLevel || friends >= rule.Most || today - lastRequest < rule.AsksEveryDays[step])
            return;
        var asking = Valley.People.Where(one => market.IsStranger((int)one.Id) && MayAsk(one.Id))
            .MinBy(one => (Math.Abs(one.Level - WQLevelManager.CurLevel), one.Luck(today, Draw.Asks)));
        if (asking is null || !market.AddFriend(asking.Id, initiative: false))
            return;
        ValleyInbox.AskForFriendship(asking);
        lastRequest = today;
        if (requests.Find(request => request.uid == (int)asking.Id) is not { } known)
            requests.Add(known = new FriendshipRequest { uid = (int)asking.Id });
        (known.day, known.times) = (today, known.times + 1);

        bool MayAsk(ulong who) =>
            requests.Find(request => request.uid == (int)who) is not { } before
            || before.times < rule.AsksAtMost && today - before.day >= rule.AsksAgainAfterDays;
    }
}
