using QX.Vdk.VLocalization;
using QXFamily;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Who belongs to the player's family, and what they have been doing there.</summary>
public static class FamilyMembers
{
    /// <summary>All members including the player, the highest job first.</summary>
    public static List<FamilyMember> All()
    {
        var (book, week) = (FamilyBook.Instance!, Valley.WeekOf(Clock.LocalNow));
        var family = book.Own!;
        var passed = Valley.PartOfFamilyWeek(Clock.LocalNow);
        var neighbours = family.Members.Select(Valley.Find).OfType<Neighbour>().Select((one, place) => new FamilyMember
        {
            id = one.Id, faceIcon = one.Face, name = one.Name, level = one.Level, job = JobOf(one, family, place),
            prosperity = (int)(one.WeekForFamily(week) * passed), timeLastLogin = one.IsHome ? FamilyMember.IsHere : one.SecondsSinceHome,
        });
        var player = new FamilyMember
        {
            id = SocialNet.UserID, faceIcon = IconManager.OwnHeadId, name = GameRegister.getPlayerName(),
            vip = GameRegister.VipLevel, level = WQLevelManager.CurLevel,
            job = book.Job, prosperity = book.Share, timeLastLogin = FamilyMember.IsHere,
        };
        return [.. neighbours.Append(player).OrderBy(static member => member.job)];
    }

    /// <summary>Lines that tell which member has brought what today.</summary>
    public static IEnumerable<string> Work()
    {
        var (book, today) = (FamilyBook.Instance!, Clock.Today);
        foreach (var task in book.Tasks)
            if (book.Own!.Members is { Length: > 0 } members && FamilyConfManager.getTaskConf(task.id) is { taskType: TaskType.COMMON } conf
                && Valley.Find(members[(int)(Valley.Luck((ulong)task.id, today, Draw.Member) * (members.Length - 0.01f))]) is { } helper)
            {
                var good = ItemManager.Instance!.GetItem(conf.itemName)!.GetItemName(2);
                yield return "[通知]:" + VLoc.T2("Dialogs", "Family_Brought", "name", helper.Name, "good", good);
            }
    }

    /// <summary>The job that the player has given a neighbour or, without one, a higher job for those who joined earlier.</summary>
    private static FamilyJob JobOf(Neighbour one, ValleyFamily family, int place) =>
        one.Id == family.Leader ? FamilyJob.LEADER : FamilyBook.Instance!.JobOf(one.Id) ?? (FamilyJob)Math.Min((int)FamilyJob.NORMAL, Math.Max(1, place));
}
