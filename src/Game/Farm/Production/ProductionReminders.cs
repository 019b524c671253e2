/*
 * Keeps a list of reminder keys from one departure to the next. When NotificationManager.Leaving
 * fires outside visit mode, the keys of the previous pass are removed and the game state is read
 * afresh: crafting jobs with their queues, growing mills, gatherers, active wait steps and
 * construction sites. Each source passes an absolute end time to the local function Ask, which
 * adds the reminder and records its key for the next removal.
 */
namespace Shopvane;

/// <summary>
/// Tells players who are away what workshops, fields, trees and animals have ready, and what has been built. It looks at them when the player leaves: so it
/// also knows what began before the last start, and nothing has to be taken back.
/// </summary>
public sealed class ProductionReminders : Component
{
    private readonly List<(NotificationSubtype Subtype, string Id)> asked = [];

    public override void Awake() => NotificationManager.Leaving += AskForReminders;

    /// <summary>
    /// Leaving belongs to the type, so a handler left on it would keep this component alive and
    /// still run after its destruction.
    /// </summary>
    public override void OnDestroy() => NotificationManager.Leaving -= AskForReminders;

    private void AskForReminders(NotificationManager reminders)
    {
        // Returning before the removal leaves the reminders of the last pass in place during a
        // visit.
        if (WQGameManager.VisitMode)
            return;
        foreach (var (subtype, id) in asked)
            reminders.RemoveLocalNotification(subtype, id);
        asked.Clear();
        foreach (var (workshopId, job) in CraftingManager.Instance?.Jobs ?? new Dictionary<string, CraftingJob>())
        {
            // Waiting jobs run one after another, so this value accumulates: if the job ends at
            // 1000 and two waiting ones take 60 and 30 seconds, their reminders fall at 1060 and
            // 1090, with ":0" and ":1" after the workshop's id.
            var end = job.CompletesAtTime;
            Ask(NotificationSubtype.Craft, workshopId, end, NotificationAggregation.CraftReady, job.RewardName);
            // The jobs that wait behind it begin by themselves.
            foreach (var (i, next) in (WorkshopCollect.GetInstanceById(workshopId)?.WaitingJobQueue ?? []).Index())
                Ask(NotificationSubtype.Craft, $"{workshopId}:{i}", end += next.DurationInSeconds, NotificationAggregation.CraftReady, next.RewardName);
        }
        // remainTime is relative and gives -1 for an idle mill, so Wait filters first and the
        // current time is added.
        foreach (var mill in SceneObject.FindAll<MillStage>())
            if (mill.Wait && mill.Get<WQDataScript>()?.Data is ProtoMill { lootItem: { } item })
                Ask(NotificationSubtype.Collect, mill.uniqueId, WQTime.CurrentUnix() + mill.remainTime(), NotificationAggregation.CollectReady, item);
        foreach (var gatherer in SceneObject.FindAll<MillCollect>())
            if (gatherer.FullAt > WQTime.CurrentUnix() && gatherer.Get<WQDataScript>() is { Data: ProtoMill { lootItem: { } item } } record)
                Ask(NotificationSubtype.Collect, record.ProtoInstanceName, gatherer.FullAt, NotificationAggregation.CollectReady, item);
        foreach (var stage in SceneObject.FindAll<ObjectWaitStage>())
            if (stage is { IsActive: true, ProtoData: IProtoHarvestable { lootItem: { } item } } && stage.Owner.Parent?.Get<StagesManager>() is { } producer)
                Ask(NotificationSubtype.Collect, producer.uniqueId, stage.End, NotificationAggregation.CollectReady, item);
        foreach (var site in MultiStageConstructionSite.All)
            if (site is { CurrentStage: TimeConstructionStage { IsActive: true } work, Building: { } building }
                && building.Get<WQDataScript>() is { ProtoInstanceName: var name })
                Ask(NotificationSubtype.Building, "building_ready_" + name, work.EndTime, NotificationAggregation.BuildingReady, name);

        void Ask(NotificationSubtype subtype, string id, long time, NotificationAggregation family, string item)
        {
            reminders.AddLocalNotification(subtype, 1, id, "", time, family, item);
            asked.Add((subtype, id));
        }
    }
}
