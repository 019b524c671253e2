using System.Globalization;
using QX.Vdk.VLocalization;
using QXFamily;
using QXGame;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Short messages from neighbours: about friendship, places in a family, and coins from the player's money tree.</summary>
public sealed class ValleyInbox : Component
{
    private const double SecondsBetweenLooks = 30.0;
    private const string Greeted = "InboxGreeted", InvitedBy = "FamilyInvitation", Applied = "FamilyApplication";

    private double nextLook;

    public override void Update()
    {
        if (Clock.RealTime < nextLook || !WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode || !SocketManager.IsOnline())
            return;
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        if (WQLevelManager.CurLevel < SocialFeature.LevelOfSquare)
            return;
        if (Prefs.GetInt(Greeted) == 0)
        {
            Prefs.SetInt(Greeted, 1);
            Tell(0, FmMessage.MSG_TYPE_SYSTEM_REWARD, $"{VLoc.T("Dialogs", "Inbox_Welcome")}|1|3");
        }
        if (!OnceADay.Take("FamilyAskedOn", Valley.Rules.Families.InvitesEveryDays))
            return;
        var today = Clock.Today;
        if (FamilyBook.Instance!.Own is null)
            InviteIntoFamily(today);
        else if (FamilyBook.Instance is { Job: <= FamilyJob.SECOND, HasRoom: true })
            ApplyForFamily(today);
    }

    /// <summary>Tells the player that a neighbour would like to be friends.</summary>
    public static void AskForFriendship(Neighbour one) =>
        Tell(one.Id, FmMessage.MSG_TYPE_FRIEND, string.Create(CultureInfo.InvariantCulture, $"{one.Name}|{one.Level}|{one.Face}"));

    /// <summary>Tells the player that a neighbour was at the money tree.</summary>
    /// <param name="coins">The coins that the neighbour took; a negative number is what one who was caught left behind.</param>
    public static void TellOfRaid(Neighbour one, int coins) =>
        Tell(one.Id, FmMessage.MSG_TYPE_MONEY_TREE, string.Create(CultureInfo.InvariantCulture, $"{one.Name}|{one.Level}|{one.Face}|{coins}"));

    /// <summary>Tells the player about a better job in the family.</summary>
    public static void TellOfJob(string family, FamilyJob job) => Tell(0, FmMessage.MSG_TYPE_FAMILY_PROMOTION, $"{family}|{(int)job}");

    /// <summary>Tells the player that an invited neighbour has joined the family.</summary>
    public static void TellOfYes(Neighbour one) => Tell(one.Id, FmMessage.MSG_TYPE_FAMILY_INVITE_RESULT, Describe(one) + "|0");

    /// <summary>Lets the leader of a family that would take the player send an invitation.</summary>
    public static void InviteIntoFamily(int today)
    {
        var fitting = Valley.Families.Where(static one => one.FromLevel <= WQLevelManager.CurLevel && one.Members.Length < one.Room).ToList();
        if (fitting.Count == 0)
            return;
        var family = fitting[(int)(Valley.Luck(0, today, Draw.Member) * (fitting.Count - 0.01f))];
        if (Valley.Find(family.Leader) is not { } leader)
            return;
        Remember(InvitedBy, $"{family.Id}");
        Tell(leader.Id, FmMessage.MSG_TYPE_FAMILY_INVITE, $"{Describe(leader)}|{family.Name}|{family.Id}");
    }

    /// <summary>Lets a neighbour apply for a place in the player's family.</summary>
    internal static void ApplyForFamily(int today)
    {
        var members = FamilyBook.Instance!.Own!.Members;
        if (Valley.People.Where(one => !members.Contains(one.Id)).MinBy(one => one.Luck(today, Draw.Member)) is not { } applicant)
            return;
        Remember(Applied, $"{applicant.Id}");
        Tell(applicant.Id, FmMessage.MSG_TYPE_FAMILY_APPLY, Describe(applicant));
    }

    /// <summary>Takes the player's answers to invitations and applications. Each can only be answered once.</summary>
    internal static void Serve(LocalGameLogic logic)
    {
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_INVITE_RESULT, static request =>
        {
            var isYes = request.ReadByte() == 0;
            request.ReadInt64();
            return (isYes, Family: request.ReadInt32());
        }, static answer =>
        {
            if (Forget(InvitedBy, $"{answer.Family}") && answer.isYes && FamilyBook.Instance!.Own is null)
                FamilyBook.Instance.Join(answer.Family);
            return [];
        });
        logic.AddBetweenFrames(NetProtocols.C_UI_ALLY_APPLY_RESULT,
            static request => (IsYes: request.ReadByte() == 0, Who: (ulong)request.ReadInt64()),
            static answer =>
            {
                if (Forget(Applied, $"{answer.Who}") && answer.IsYes)
                    FamilyBook.Instance!.Invite(answer.Who);
                return [];
            });
    }

    private static string Describe(Neighbour one) => string.Create(CultureInfo.InvariantCulture, $"{one.Level}|{one.Face}|{one.Name}");

    /// <summary>The ids of those who have asked. Older versions only saved the last one, as a number.</summary>
    private static string[] Asked(string what) =>
        (Prefs.GetInt(what) is > 0 and var last ? $"{last}" : Prefs.GetString(what)).Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static void Remember(string what, string who) =>
        Prefs.SetString(what, string.Join(',', Asked(what).Except([who]).Append(who).TakeLast(NotifyManager.MAX_COUNT)));

    /// <summary>Removes somebody from those who have asked. False if they haven't, or were answered before.</summary>
    private static bool Forget(string what, string who)
    {
        var all = Asked(what);
        Prefs.SetString(what, string.Join(',', all.Except([who])));
        return all.Contains(who);
    }

    private static void Tell(ulong from, byte type, string content) => LocalGameLogic.Tell(from, type, content);
}
