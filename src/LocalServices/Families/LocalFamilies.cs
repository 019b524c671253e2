/*
 * Answers the game's family requests by registering, for each operation, a reader that takes the
 * fields out of the request and an answer that returns writers for the reply. The writers are
 * static methods that run later on a DataStream: each starts with its UI_TYPE number and reads
 * FamilyBook and Valley at that moment, so they show the state after the request took effect. An
 * empty array is an answer without parts, while null means that there is none, as after Refuse,
 * which pushes the reason instead. Tell and Welcome push the same parts without a request.
 */
using QX.Vdk.VLocalization;
using QXFamily;
using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Answers for the game server about families, which are those of the neighbours. Requests always come from the player, whatever they say.</summary>
public sealed class LocalFamilies
{
    private readonly LocalGameLogic logic;
    /// <summary>
    /// Used for handing in tasks: the key is the string that follows the task byte, or null when
    /// the request ends after that byte.
    /// </summary>
    private readonly AnsweredRequests<Action<DataStream>[]> answered = new();

    /// <summary>
    /// Each reader must take the fields in the order in which the game wrote them, because the
    /// answer gets only what the reader returns.
    /// </summary>
    public LocalFamilies(LocalGameLogic logic)
    {
        this.logic = logic;
        Talk = new FamilyTalk(logic);
        Add(NetProtocols.C_UI_ALLY_LIST_VIEW, static _ => [Families]);
        // Everything may only be sent to a player who has a family, since Own dereferences
        // Book.Own. Without one the game gets the list to choose from.
        Add(NetProtocols.C_UI_ALLY_INFORMATION_VIEW, static _ => Book.Own is null ? [Families] : Everything());
        Add(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW, static _ => [Members]);
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_APPLY, static request => request.ReadInt32(), Apply);
        logic.AddBetweenFrames(NetProtocols.C_UI_CREATE_ALLY, static request => request.ReadString8(), Found);
        // Deeds, which nobody does again because of a lost answer, have no number.
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_TASK_COMMIT,
            static request => (Task: request.ReadByte(), Number: request.Left > 0 ? request.ReadString8() : null),
            asked => answered.Once(asked.Number, () => HandIn(asked.Task)));
        Add(NetProtocols.C_UI_ALLY_SELF_EXIT, static _ =>
        {
            Book.Leave();
            return [];
        });
        // The job goes through sbyte so that it keeps its sign: the byte 255 arrives as -1, not as
        // 255.
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE, static request => (Who: request.ReadInt64(), Job: (int)(sbyte)request.ReadByte()),
            change => Book.ChangeJob((ulong)change.Who, change.Job) ? [] : Refuse(GameText.Of("family_no_right")));
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_INVITE, static request => request.ReadUInt64(),
            friend => Book.Invite(friend) ? Everything() : Refuse(GameText.Of("family_full")));
        // The game sends this after each sign-in, so the answer tells it about the player's family.
        Add(NetProtocols.C_UI_ADD_MARKET, static _ => FamilyBook.Instance?.Own is null ? null : Everything());
    }

    public FamilyTalk Talk { get; }

    internal static Action<DataStream>[] ShareOfPlayer => [Share];

    /// <summary>
    /// Taken as present: until FamilyBook.Instance is set, using a member through it throws. The
    /// answer to C_UI_ADD_MARKET is the one that asks for the instance with a null check first.
    /// </summary>
    private static FamilyBook Book => FamilyBook.Instance!;

    /// <summary>Sends the game how the player's family stands, without being asked.</summary>
    public void Tell() => logic.Server.Push(LocalGameLogic.Lite(0, Everything()));

    /// <summary>Tells the player that a family has accepted them.</summary>
    public void Welcome()
    {
        // Call this once Book.Own is set; both the name here and the writers of Everything need
        // it.
        var yes = VLoc.T2("Dialogs", "Family_SaysYes", "name", Book.Own!.Name) ?? "";
        logic.Server.Push(LocalGameLogic.Lite(0, [.. Everything(), Hint(yes)]));
    }

    /// <summary>
    /// For requests whose content doesn't matter: nothing is read, and the answer gets a 0 that it
    /// ignores.
    /// </summary>
    private void Add(uint operation, Func<int, Action<DataStream>[]?> answer) => logic.AddBetweenFrames(operation, static _ => 0, answer);

    /// <summary>
    /// Needs a family when the writers run, not when the array is made, because Own reads Book.Own
    /// only then.
    /// </summary>
    private static Action<DataStream>[] Everything() => [Own, Tasks, Share];

    private Action<DataStream>[]? Apply(int id)
    {
        // A player who already has a family and an id that no family has get the same reason.
        if (Book.Own is not null || Valley.Families.FirstOrDefault(one => one.Id == id) is not { } family)
            return Refuse(GameText.Of("family_no_room"));
        // The level itself is enough: with FromLevel 10, a player of level 9 is refused and one of
        // level 10 goes on.
        if (family.FromLevel > WQLevelManager.CurLevel)
            return Refuse(GameText.Of("family_from_level", family.FromLevel));
        if (family.Members.Length >= family.Room)
            return Refuse(GameText.Of("family_full"));
        // The empty answer carries no decision. A yes reaches the player through Welcome.
        Book.Ask(family);
        return [];
    }

    private Action<DataStream>[]? Found(string name)
    {
        // Three causes share one message: the player has a family, the name check objects (it
        // returns something other than null), or a neighbour's family has the name in either
        // language. Without a NameManager the second check is skipped.
        if (Book.Own is not null
            || NameManager.Instance?.checkRightfulForFamily(name) is not null
            || Valley.Families.Any(one => one.EnglishName == name || one.NameZh == name))
            return Refuse(VLoc.T("Dialogs", "Family_NameTaken") ?? "");
        Book.Found(name);
        return [];
    }

    /// <summary>
    /// Sends the tasks and the share again, since a hand-in can change both. In a refusal, a task
    /// without configuration passes null as its name.
    /// </summary>
    private Action<DataStream>[]? HandIn(byte task) =>
        Book.HandIn(task) ? [Tasks, Share] : Refuse(GameText.Of("task_enough", FamilyConfManager.getTaskConf(task)?.Name));

    /// <summary>Sends the reason in place of an answer.</summary>
    private Action<DataStream>[]? Refuse(string why)
    {
        logic.Server.Push(LocalGameLogic.Lite(0, Hint(why)));
        // Null rather than an empty array, because the reason has already gone out by itself.
        return null;
    }

    private static Action<DataStream> Hint(string text) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_HINT_MSG);
        part.WriteString16(text);
    };

    /// <summary>
    /// Writes the list of families. Those that accept the player's level come first, and of them those that accept at once: a
    /// player who asks the first one should get a yes.
    /// </summary>
    private static void Families(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY_LIST);
        part.WriteInt16(0);
        part.WriteInt16(0);
        // Ranks follow contribution, the rows below follow another order, so a family's rank has
        // to be looked up in this list.
        var ranks = Valley.Families.OrderByDescending(static one => one.Contribution).ToList();
        var (level, openUpTo) = (WQLevelManager.CurLevel, Valley.Rules.Families.OpenUpToLevel);
        // The count takes one byte and must match the rows that follow, which limits the list to
        // 255 families.
        part.WriteByte((byte)Valley.Families.Count);
        // False sorts before true. For a player of level 20 and openUpTo 3, a family from level 18
        // with level 2 gives (false, false, 2), one from 19 with level 5 gives (false, true, 1),
        // and one from 21 with level 1 gives (true, false, 1), so they appear in this order
        // although the first is furthest from the player's level.
        foreach (var family in Valley.Families.OrderBy(one => (one.FromLevel > level, one.Level > openUpTo, Math.Abs(one.FromLevel - level))))
        {
            part.WriteInt16((short)(ranks.IndexOf(family) + 1));
            part.WriteInt32(family.Id);
            part.WriteString8(family.Name);
            part.WriteByte((byte)family.Level);
            part.WriteInt32(family.Members.Length);
            part.WriteInt32(family.Room);
            part.WriteUInt64(family.Leader);
        }
    }

    private static void Own(DataStream part)
    {
        var family = Book.Own!;
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY);
        part.WriteInt32(Book.Place);
        part.WriteInt32(family.Id);
        part.WriteUInt64(family.Leader);
        // Made a list first, so that the count written before the ids is sure to match them.
        var deputies = FamilyMembers.All().Where(static member => member.job == FamilyJob.SECOND).ToList();
        part.WriteByte((byte)deputies.Count);
        foreach (var deputy in deputies)
            part.WriteUInt64(deputy.id);
        part.WriteString8(family.Name);
        part.WriteByte((byte)Book.Level);
        // The player is counted on top of family.Members: 29 members are sent as 30.
        part.WriteInt16((short)(family.Members.Length + 1));
        part.WriteInt16((short)Book.Room);
        // A leader whom Valley doesn't find is taken to be the player.
        part.WriteString8(Valley.Find(family.Leader)?.Name ?? GameRegister.getPlayerName());
        part.WriteInt32(Book.Prosperity);
        // The book's own news come first, then the lines about the members' work. Both share one
        // count of a single byte, so together they must stay within 255.
        var news = Book.News.Concat(FamilyMembers.Work()).ToList();
        part.WriteByte((byte)news.Count);
        foreach (var line in news)
            part.WriteString8(line);
    }

    private static void Tasks(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY_TASK);
        part.WriteByte((byte)Book.Tasks.Count);
        foreach (var task in Book.Tasks)
        {
            part.WriteByte((byte)task.id);
            part.WriteInt32(task.Now);
            // The target comes from the rules and is the same for each task; only the progress
            // before it differs.
            part.WriteInt32(Valley.Rules.Families.Target);
            part.WriteByte((byte)task.Left);
            part.WriteString8("");
        }
    }

    private static void Share(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI);
        part.WriteInt32(Book.Share);
    }

    private static void Members(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY_ROLES);
        // Unlike Own, this works without a family and then sends a count of 0.
        var members = Book.Own is null ? [] : FamilyMembers.All();
        part.WriteInt16((short)members.Count);
        foreach (var member in members)
        {
            part.WriteUInt64(member.id);
            part.WriteInt32(member.faceIcon);
            part.WriteString8(member.name);
            part.WriteByte((byte)member.vip);
            part.WriteInt16((short)member.level);
            part.WriteByte((byte)member.job);
            part.WriteInt32(member.prosperity);
            part.WriteInt32(member.timeLastLogin);
        }
    }
}
