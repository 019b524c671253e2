/*
 * Follows the "Go" buttons of tasks in a running game and checks what the player ends up with.
 * Begin starts a game of its own for each test, and Dispose ends it. Follow carries out a lead,
 * clicks where the arrow points and describes the outcome as text: the names of open windows, a
 * tool, a notice or the target's name. An empty text means that the way led nowhere.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>"Go" leads to where a task can be done: clicking what the arrow points at opens it.</summary>
[Trait("Process", "Saves")]
public sealed class WayTests : IDisposable
{
    /// <summary>
    /// Stands in the results where a tool is in use and there is no window to name.
    /// </summary>
    private const string Tool = "a tool";

    /// <summary>What must then be in front of the player: a window, or a tool to use.</summary>
    private static readonly Dictionary<QuestTaskType, string> Ends = new()
    {
        [QuestTaskType.MarketSell] = "OrderBoard", [QuestTaskType.MarketSellOffers] = "Board", [QuestTaskType.TrollMerchant] = "Salesman",
        [QuestTaskType.MillCompletedEvent] = Tool, [QuestTaskType.ClearDebris] = Tool, [QuestTaskType.ResourceChanged] = Tool,
        [QuestTaskType.Crafting] = "Crafting", [QuestTaskType.MarketBuy] = "Market", [QuestTaskType.BuildingConstructionComplete] = "Market",
        [QuestTaskType.LandExpansion] = "NewLand", [QuestTaskType.VisitFriend] = "Friends", [QuestTaskType.TreasureChestOpened] = "HopeBox",
    };

    /// <summary>
    /// Null until Begin has run, so Game can't be used before that. Dispose allows for a test that
    /// failed earlier.
    /// </summary>
    private StartedGame? started;

    private GameDriver Game => started!.Play;

    public void Dispose() => started?.Dispose();

    [Fact]
    public void GoButtonsLeadToWhereEachKindOfTaskCanBeDone()
    {
        Begin(isFarmNew: false);
        // One task is enough for each pair of type and param2, which keeps the number of ways to
        // walk small.
        var tasks = WQProtoDatabase.All<ProtoQuest>()
            .Where(static quest => quest.id.StartsWith("QST_", StringComparison.Ordinal))
            .SelectMany(static quest => quest.tasks)
            .Where(static task => Ends.ContainsKey(task.type))
            .DistinctBy(static task => (task.type, task.param2))
            .ToList();
        // Fails if the data has no task left for one of the listed types, which would otherwise go
        // untested without notice.
        Assert.Equal(Ends.Keys.Order(), tasks.Select(static task => task.type).Distinct().Order());
        // A task with a delay can't be done yet. It isn't followed and is left out of the result.
        // The others are compared by Contains, because several windows may be open and their names
        // come in one text.
        Assert.Empty(tasks
            .Select(task => (Task: task, End: QuestHelp.DelayOf(task)?.Words ?? Follow(() => QuestHelp.Lead(task))))
            .Where(static way => QuestHelp.DelayOf(way.Task) is null && !way.End.Contains(Ends[way.Task.type]))
            .Select(static way => $"{way.Task.type} {way.Task.param} {way.Task.param2}: {way.End}"));
    }

    /// <summary>Covers everything that the book shows: daily work, errands and goals as well.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(true, 5)]
    [InlineData(false, 22)]
    public void EveryTaskInTheBookLeadsSomewhere(bool isFarmNew, int level)
    {
        Begin(isFarmNew, level);
        var ends = new List<string>();
        // Sharing a picture leads nowhere: it happens at once.
        var lines = BookNow.Gather().Where(static line => line.Key != DeedCounter.KeyOf(EverydayWorkType.分享));
        // Lines without a lead, or with a delay, have no way to follow.
        foreach (var line in lines.Where(static line => line.Main.Lead is not null && line.Main.Delay() is null))
            ends.Add($"{line.Main.Text}: {Follow(line.Main.Lead!)}");
        // A line that ends with the colon and space comes from an empty result, so that way led
        // nowhere.
        Assert.DoesNotContain(ends, static line => line.EndsWith(": ", StringComparison.Ordinal) || line.Contains("LockedPanel"));
    }

    [Fact]
    public void TheWayToAHarvestLeadsToTheStoreIfThereIsNoAnimalForItAnyMore()
    {
        Begin(isFarmNew: true, level: 3);
        var eggs = WQQuestManager.Instance!.GetQuest("QST_First_Eggs")!.tasks[0];
        Assert.Contains("Market", Follow(() => QuestHelp.Lead(eggs)));
    }

    [Fact]
    public void TheWayToAMissingIngredientLeadsToAFieldWhereNothingGrows()
    {
        Begin(isFarmNew: false);
        // Occupies the first wheat field, so the way has to find another one that is free to end
        // with a tool.
        WQEntitiesManager.GetWorldEntitiesByGroupName("Wheat_Crop_Group").First().Get<MillStage>()!.StartMill();
        var button = new SceneObject("Go").Add<GoToItem>();
        button.Setup("Wheat_01");
        Assert.Equal(Tool, Follow(button.OnGoButtonClick));
    }

    [Fact]
    public void TheWayToDebrisLeadsToNewLandIfAllIsCleared()
    {
        Begin(isFarmNew: true, level: 12);
        // Each piece is destroyed at once, so the next search can't find it again, and the loop
        // ends when the search returns null.
        while (QuestHelp.FindDebris() is { } debris)
            SceneObject.DestroyNow(debris);
        var stumps = WQQuestManager.Instance!.GetQuest("QST_Old_Stump")!.tasks[0];
        Assert.Contains("NewLand", Follow(() => QuestHelp.Lead(stumps)));
    }

    [Fact]
    public void TheWayToTheSummerCowLeadsToHerIsland()
    {
        Begin(isFarmNew: true, level: 10);
        // Moves the clock by the distance to a fixed day, so the outcome doesn't depend on when
        // the test is run.
        Game.Skip((new DateTime(2026, 7, 5) - Clock.UtcNow).TotalSeconds);
        Game.Run(8f);
        Assert.Equal(Tool, Follow(() => QuestHelp.Lead(WQQuestManager.Instance!.GetQuest("QST_ORLA_CHAPTER1_S5Q1")!.tasks[0])));
    }

    /// <summary>
    /// Call this first in a test. A farm that isn't new also gets a higher shop standing and plenty
    /// of coins, so that lack of either doesn't block a way. The level is set last, for both kinds
    /// of farm.
    /// </summary>
    private void Begin(bool isFarmNew, int level = 22)
    {
        started = new(isFarmNew);
        Game.GoToTheFarm();
        if (!isFarmNew)
        {
            SuperMarketMgr.AddPrise(2000, excuteCallback: true);
            InventoryHelper.AddItem("currency", "coin", 1_000_000, "");
        }
        HUD.SetCurrency("level", level);
        Game.Run(1f);
    }

    /// <summary>Follows the lead, clicks what the arrow points at, and returns what has opened.</summary>
    private string Follow(Action lead)
    {
        // Removes what an earlier way left behind. An old window, arrow or tool would otherwise be
        // taken for the result of this lead.
        new Shopkeeper(Game).CloseDialogs();
        if (!OnTheFarm.IsThere)
            Game.GoToTheFarm();
        BouncyArrow.RemoveArrow();
        ToolInteractController.Instance!.EndInteractionMode();
        lead();
        // Waits up to eight seconds, but stops as soon as a window, a tool or an arrow is there.
        // The further second below lets it settle.
        for (var second = 0; second < 8 && Shown().Length == 0 && BouncyArrow.Target == null; second++)
            Game.Run(1f);
        Game.Run(1f);
        // The lead has opened something by itself, so there is nothing to click.
        if (Shown() is { Length: > 0 } window)
            return window;
        if (BouncyArrow.Target is not { } target)
            return SceneObject.FindFirst<WQToaster>() != null ? "a notice" : "";
        // Aims at the middle of the collider, or at the object's position if it has none, and
        // converts the place to the units that TapAt takes.
        var place = LessonOverlay.PlaceOf(target.Get<Collider>().Alive()?.WorldBounds.Center ?? target.Position, target.Layer) / UIRoot.Unit;
        Game.TapAt(place.X, place.Y);
        Game.Run(1.5f);
        // If the click opened nothing, the target's name is the result, but on the farm only for
        // decorations. Anything else there should have opened something, so it counts as leading
        // nowhere.
        return Shown() is { Length: > 0 } found ? found : OnTheFarm.IsThere && target.Get<WQDataScript>()?.Data is not ProtoDecoration ? "" : target.Name;
    }

    private static string Shown()
    {
        // A tool in use takes precedence over windows that may be open as well.
        if (ToolInteractController.Instance!.IsInteracting)
            return Tool;
        var windows = SceneObject.FindAll<WQDialog>().Select(static window => window.Owner.Name.Replace("(Clone)", ""));
        // The market's own windows are left out, or merely standing in the market would look like
        // an arrival. Two open windows give a text such as "Friends HopeBox".
        return string.Join(' ', windows.Where(static name => !name.StartsWith("Market_LV", StringComparison.Ordinal)));
    }
}
