using QX.Vdk.VLocalization;
using QXFamily;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The player's place in a family. Nobody loses it by staying away, however long.</summary>
public sealed class FamilyBook : SavedComponent
{
    /// <summary>The id of the family that the player founds.</summary>
    private const int OwnFamily = 100;

    private const int DaysInWeek = 7, KeptNews = 12, SentAway = 9;

    /// <summary>What the player must have contributed in all to become expert, elder and deputy.</summary>
    private static readonly int[] Promotions = [300, 1000, 2500];

    private readonly List<FamilyDayTask> tasks = [];
    private readonly List<FamilyRequest> requests = [];
    private int family, level, week, day, joined;

    /// <summary>What the player has contributed to the family in all, this week and last week.</summary>
    private int total, share, lastShare;

    /// <summary>How much of this week's and last week's contribution came from red packets.</summary>
    private int packets, lastPackets;

    /// <summary>What the neighbours have contributed to the family that the player founded.</summary>
    private int membersShare;

    /// <summary>The day on which a neighbour last came to the player's own family.</summary>
    private int lastKnock;

    /// <summary>The neighbour who leads the player's own family, once the player has handed it over; else 0.</summary>
    private int leader;

    private OrderedDictionary<string, int> jobs = [];
    private string ownName = "";
    private List<string> members = [], news = [];

    public static FamilyBook? Instance { get; private set; }

    public IReadOnlyList<FamilyDayTask> Tasks => tasks;

    /// <summary>What the player has contributed this week.</summary>
    public int Share => share;

    public int LastWeeksShare => lastShare;

    /// <summary>What the player's red packets have added this week.</summary>
    public int Packets => packets;

    public int LastWeeksPackets => lastPackets;

    public IEnumerable<string> News => news;

    /// <summary>The player's family, or null.</summary>
    public ValleyFamily? Own => family switch
    {
        0 => null,
        OwnFamily => new ValleyFamily
        {
            Id = OwnFamily, EnglishName = ownName, NameZh = ownName,
            Leader = leader == 0 ? SocialNet.UserID : (ulong)leader,
            Members = [.. members.Select(ulong.Parse)],
        },
        _ when Valley.Families.FirstOrDefault(one => one.Id == family) is { } joined => joined with
        {
            Members = [.. joined.Members.Where(who => jobs.GetValueOrDefault($"{who}") != SentAway), .. members.Select(ulong.Parse)],
        },
        _ => null,
    };

    public int Prosperity => total + (IsFounder ? membersShare : Own?.Contribution ?? 0);

    /// <summary>The family's rank among all families.</summary>
    public int Place => 1 + Valley.Families.Count(one => one.Id != family && one.Contribution > Prosperity);

    public int Level => FamilyConfManager.LevelFor(Prosperity);

    public int Room => Valley.Rules.Families.Room + (Level - 1) / Valley.Rules.Families.LevelsForRoom;

    public bool HasRoom => Own!.Members.Length + 1 < Room;

    public FamilyJob Job => IsFounder ? leader == 0 ? FamilyJob.LEADER : FamilyJob.SECOND : FamilyJob.NORMAL - Promotions.Count(least => total >= least);

    private bool IsFounder => family == OwnFamily;

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        FamilyRedPack.Paid += FamilyTalk.NotePacket;
        FamilyRedPack.ShareTaken += StandIns.Game.Families.Talk.NoteShare;
    }

    public override void OnDestroy()
    {
        FamilyRedPack.Paid -= FamilyTalk.NotePacket;
        FamilyRedPack.ShareTaken -= StandIns.Game.Families.Talk.NoteShare;
    }

    public override void Update()
    {
        if (!WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode)
            return;
        // The player is told, which needs a connection.
        if (family == 0 && SocketManager.IsOnline() && requests.Find(static request => request.answered <= WQTime.CurrentUnix()) is { } accepted)
        {
            Join(accepted.family);
            StandIns.Game.Families.Welcome();
        }
        StandIns.Game.Families.Talk.Update();
        if (family != 0 && OnceADay.IsNewDay(ref day))
        {
            if (Own is null)
            {
                // The family has left the valley.
                Leave();
                return;
            }
            BeginDay();
            LocalContests.EndThoseThatAreOver();
            StandIns.Game.Families.Tell();
        }
    }

    public void Ask(ValleyFamily asked)
    {
        if (asked.Level <= Valley.Rules.Families.OpenUpToLevel)
        {
            Join(asked.Id);
            return;
        }
        if (requests.Exists(request => request.family == asked.Id))
            return;
        var minutes = Valley.Rules.Families.AcceptsAfterMinutes;
        var wait = float.Lerp(minutes[0], minutes[1], Valley.Luck((ulong)asked.Id, Clock.Today, Draw.Asks));
        requests.Add(new FamilyRequest { family = asked.Id, answered = WQTime.CurrentUnix() + (long)(wait * 60f) });
        WQGameManager.RequestSaveUserBlob();
    }

    public void Found(string name)
    {
        ownName = name;
        membersShare = 0;
        Join(OwnFamily);
    }

    /// <summary>Lets the other members finish the day's tasks.</summary>
    public void FinishDay()
    {
        foreach (var task in tasks)
            task.done = Valley.Rules.Families.Target;
        StandIns.Game.Families.Tell();
    }

    /// <summary>Credits the player for something other than goods.</summary>
    public void Thank(int worth)
    {
        Earn(worth);
        share += worth;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Credits the player for a red packet to the whole family.</summary>
    public void ThankForPacket()
    {
        packets += Valley.Rules.Packets.OwnBringsShare;
        Thank(Valley.Rules.Packets.OwnBringsShare);
    }

    public void Leave()
    {
        family = 0;
        total = 0;
        share = 0;
        packets = 0;
        tasks.Clear();
        news.Clear();
        StandIns.Game.Families.Talk.PutPacketAway();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Hands in goods for a task. False if the player, or the whole family, has done enough for it.</summary>
    public bool HandIn(int task)
    {
        if (tasks.Find(one => one.id == task) is not { Left: > 0 } wanted)
            return false;
        wanted.given++;
        var worth = FamilyConfManager.getTaskConf(task)?.Contribution ?? 0;
        Earn(worth);
        // Sundays don't count for the week.
        if (Clock.LocalNow.DayOfWeek != DayOfWeek.Sunday)
            share += worth;
        if (tasks.TrueForAll(static one => one.Left == 0 && one.Now == Valley.Rules.Families.Target))
            Note("FamilyNotice_Tasks");
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    /// <summary>
    /// Adds a neighbour to the family. Only leaders and deputies may invite, and everybody whom they invite accepts. Inviting a member again changes nothing.
    /// </summary>
    public bool Invite(ulong who)
    {
        if (Own is not { } own || Job > FamilyJob.SECOND || Valley.Find(who) is not { } friend)
            return false;
        if (own.Members.Contains(who))
            return true;
        if (!HasRoom)
            return false;
        // A member who was sent away gets the old place back.
        if (jobs.GetValueOrDefault($"{who}") == SentAway)
            jobs.Remove($"{who}");
        else
            members.Add($"{who}");
        Note("FamilyNotice_Joined", "name", friend.Name);
        ValleyInbox.TellOfYes(friend);
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    /// <summary>The job that the player has given a neighbour, or null.</summary>
    public FamilyJob? JobOf(ulong member) => jobs.TryGetValue($"{member}", out var job) ? (FamilyJob)job : null;

    /// <summary>
    /// Changes a member's job by one step. Leaders and deputies may do so for members below them, up to the job below their own. A
    /// leader may also hand the family over to a deputy. Asking again, because no answer has come, changes nothing.
    /// </summary>
    /// <param name="newJob">A negative number sends the member away.</param>
    public bool ChangeJob(ulong who, int newJob)
    {
        if (Own is null || Job > FamilyJob.SECOND)
            return false;
        if (FamilyMembers.All().Find(member => member.id == who) is not { } member)
            return newJob < 0;
        if ((int)member.job == newJob)
            return true;
        if (member.job <= Job)
            return false;
        var handsOver = Job == FamilyJob.LEADER && member.job == FamilyJob.SECOND && newJob == (int)FamilyJob.LEADER;
        if (newJob >= 0 && !handsOver && (newJob <= (int)Job || newJob > (int)FamilyJob.NORMAL || Math.Abs(newJob - (int)member.job) != 1))
            return false;
        if (handsOver)
        {
            leader = (int)who;
            jobs.Remove($"{who}");
        }
        else if (newJob >= 0)
            jobs[$"{who}"] = newJob;
        else if (members.Remove($"{who}"))
            jobs.Remove($"{who}");
        else
            jobs[$"{who}"] = SentAway;
        if (newJob < 0)
            Note("FamilyNotice_Left", "name", member.name);
        else
            Note("FamilyNotice_Job", "name", member.name, "job", FamilyMemberItem.JobInSentence((FamilyJob)newJob));
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    internal void Join(int id)
    {
        // Starts the week's contests, so that the family's place counts even if the player hasn't sold anything yet.
        LocalContests.EndThoseThatAreOver();
        requests.Clear();
        members.Clear();
        family = id;
        level = 0;
        total = 0;
        share = 0;
        packets = 0;
        leader = 0;
        lastKnock = 0;
        joined = Clock.Today;
        jobs.Clear();
        news.Clear();
        Note("FamilyNotice_Joined", "name", GameRegister.getPlayerName());
        BeginDay();
    }

    /// <summary>Once the week is over, its figures become last week's, which the contests ask for.</summary>
    internal void EndWeekThatIsOver()
    {
        var now = Valley.WeekOf(Clock.LocalNow);
        if (!Valley.IsOver(week, now))
            return;
        if (week > 0 && joined < Clock.Today)
            Note("FamilyNotice_Place", "place", Place);
        week = now;
        lastShare = share;
        share = 0;
        lastPackets = packets;
        packets = 0;
    }

    protected override void Exchange(SavedFields fields)
    {
        family = fields.Value("family", family);
        level = fields.Value("level", level);
        total = fields.Value("total", total);
        share = fields.Value("share", share);
        lastShare = fields.Value("lastShare", lastShare);
        packets = fields.Value("packets", packets);
        lastPackets = fields.Value("lastPackets", lastPackets);
        week = fields.Value("week", week);
        day = fields.Value("day", day);
        joined = fields.Value("joined", joined);
        lastKnock = Math.Min(Clock.Today, fields.Value("knock", lastKnock));
        leader = fields.Value("leader", leader);
        membersShare = fields.Value("membersShare", membersShare);
        ownName = fields.Value("ownName", ownName);
        jobs = fields.Counts("jobs", jobs);
        members = fields.Texts("members", members);
        news = fields.Texts("news", news);
        fields.Records("tasks", tasks);
        fields.Records("requests", requests);
        // In older saves, members who were sent away and came back are still marked as sent away.
        if (fields.IsReading)
            foreach (var back in members.Where(who => jobs.GetValueOrDefault(who) == SentAway).ToList())
            {
                members.Remove(back);
                jobs.Remove(back);
            }
    }

    private void BeginDay()
    {
        var today = Clock.Today;
        EndWeekThatIsOver();
        if (level > 0 && Level > level)
            Note("FamilyNotice_Level", "level", Level);
        level = Level;
        if (IsFounder)
        {
            GreetNewcomer(today);
            membersShare += Own!.Members.Sum(who => Valley.Find(who)?.WeekForFamily(week) ?? 0) / DaysInWeek;
        }
        day = today;
        tasks.Clear();
        tasks.AddRange(Choose(today).Select((task, place) => new FamilyDayTask { id = task.id, done = DoneBefore(today, place) }));
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Lets a neighbour join the player's own family every few days.</summary>
    private void GreetNewcomer(int today)
    {
        if (!HasRoom || today < lastKnock + Valley.Rules.Families.KnocksEveryDays)
            return;
        var others = Valley.People.Where(one => !members.Contains($"{one.Id}"));
        if (others.MinBy(one => (Math.Abs(one.Level - WQLevelManager.CurLevel), one.Luck(today, Draw.Member))) is not { } newcomer)
            return;
        lastKnock = today;
        members.Add($"{newcomer.Id}");
        Note("FamilyNotice_Joined", "name", newcomer.Name);
    }

    /// <summary>Adds to the player's contribution, which may bring a better job.</summary>
    private void Earn(int worth)
    {
        var before = Job;
        total += worth;
        if (Job < before)
            ValleyInbox.TellOfJob(Own!.Name, Job);
    }

    private int DoneBefore(int today, int place)
    {
        var rule = Valley.Rules.Families;
        return (int)MathF.Round(rule.Target * float.Lerp(rule.Done[0], rule.Done[1], Valley.Luck((ulong)(family * 10 + place), today, Draw.Tasks)));
    }

    /// <summary>Picks the day's tasks: goods, first of all those that the player has learnt to make lately, and some games.</summary>
    private static IEnumerable<FamilyTaskConf> Choose(int today)
    {
        var rule = Valley.Rules.Families;
        var shuffled = FamilyConfManager.Tasks.OrderBy(task => Valley.Luck((ulong)task.id, today, Draw.Tasks)).ToList();
        var goods = shuffled.FindAll(static task => task.taskType == TaskType.COMMON && ItemManager.Instance!.GetItem(task.itemName) is { } item
            && item.IsWantedAt(WQLevelManager.CurLevel) && ItemManager.Instance.CanMakeItem(task.itemName));
        var recent = goods.FindAll(task => ItemManager.Instance!.GetItem(task.itemName)!.levelUnlock > WQLevelManager.CurLevel - rule.LevelsBack);
        var games = shuffled.Where(static task => task.taskType != TaskType.COMMON && (task.taskType != TaskType.FONDLE || CanStroke()));
        return recent.Concat(goods.Except(recent)).Take(rule.TasksADay - rule.OfThemPlay).Concat(games.Take(rule.OfThemPlay));
    }

    /// <summary>Whether enough small animals can still be stroked: one that is in the best of moods can't be, until it has a young one.</summary>
    private static bool CanStroke() => Valley.Rules.Families.HandInsEach <= ZaziZazuManager.Instance!.zaziZazuAnimals.Values.Count(static animal =>
        animal is { IsKnown: true, category.IsEgg: false } && !animal.isMoodFull());

    private void Note(string text, params object?[] values) => news = [.. news.TakeLast(KeptNews - 1), "[通知]:" + VLoc.T2("Dialogs", text, values)];
}
