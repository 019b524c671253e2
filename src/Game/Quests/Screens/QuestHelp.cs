namespace Shopvane;

/// <summary>Leads the player to the place where a task or daily work can be done, and puts the arrow there.</summary>
public static class QuestHelp
{
    private const float NoticeSeconds = 2.5f;

    private static readonly PerGame<string?> followed = new(static () => null);

    /// <summary>What the arrow points at. It outlives the dialog that asked for it.</summary>
    private static SceneObject? target;

    /// <summary>The quest that the player was last led to.</summary>
    public static string? Followed => followed.Value;

    /// <summary>Leads the player to where a task can be done. False when no place is known: then only a hint helps.</summary>
    public static bool Lead(ProtoQuestTask task)
    {
        followed.Value = task.quest;
        // A building site is worth a look even if the player has to wait.
        if (TellToWait(DelayOf(task)) && task.type != QuestTaskType.BuildingConstructionComplete)
            return true;
        var param = task.param ?? "";
        switch (task.type)
        {
            case QuestTaskType.MarketBuy when param.Length > 0:
                return OnTheFarm.Go(() => Market.OpenDialog(param.Split(',')[0]));
            case QuestTaskType.MillStartedEvent or QuestTaskType.MillCompletedEvent when !Producers(task).Any():
                return OnTheFarm.Go(() => Market.OpenDialog(param.Replace("_loot", "_01")));
            case QuestTaskType.BuildingConstructionComplete when Sites(task).FirstOrDefault() is null:
                return OnTheFarm.Go(() => Market.OpenDialog(param.Replace("_Group", "_01")));
            case QuestTaskType.Crafting when param.Length > 0:
                return OnTheFarm.Go(() => GameActionUtils.GotoCrafting(param));
            case QuestTaskType.LandExpansion when param.Length > 0:
                return OnTheFarm.Go(() => GameActionUtils.gotoLandExpansion([param]));
            case QuestTaskType.LandExpansion when LandExpansionManager.Instance.Alive()?.NextPlot is not null:
                return OnTheFarm.Go(GameActionUtils.GoToNextPlot);
            // There is more on new land.
            case QuestTaskType.ClearDebris when FindDebris() is null && LandExpansionManager.Instance.Alive()?.NextPlot is not null:
                return OnTheFarm.Go(GameActionUtils.GoToNextPlot);
            case QuestTaskType.ResourceChanged when TuJianDialog.Knows(param):
                return OnTheFarm.Go(() => GameActionUtils.GotoCrafting(param));
            case QuestTaskType.GenericEvent when EverydayWorkManager.WorkOf(param) is { } work:
                EverydayWorkGuide.Lead(work);
                return true;
            case QuestTaskType.GenericEvent when param == QuestHooks.StarInvited:
                EverydayWorkGuide.Lead(EverydayWorkType.明星任务);
                return true;
            case QuestTaskType.GenericEvent when param == QuestHooks.CustomerServed:
                MarketWay.ToEmptyShelf.Lead();
                return true;
            case QuestTaskType.VisitFriend:
                EverydayWorkGuide.Lead(EverydayWorkType.好友);
                return true;
        }
        // These are looked for again on the farm: only there can the game tell what a house hides.
        Func<SceneObject?>? find = task.type switch
        {
            QuestTaskType.ClearDebris => FindDebris,
            QuestTaskType.EntityMove when task.param is null => FindOrnament,
            QuestTaskType.TreasureChestOpened => FindChest,
            _ => null,
        };
        if (find?.Invoke() != null)
            return LeadTo(find);
        return Find(task) is { } place && OnTheFarm.Go(() => PointAt(place));
    }

    /// <summary>When a task can be done; null if that is now.</summary>
    public static Delay? DelayOf(ProtoQuestTask task) => task.type switch
    {
        QuestTaskType.GenericEvent when EverydayWorkManager.WorkOf(task.param) is { } work => EverydayWorkGuide.DelayOf(work),
        QuestTaskType.MillStartedEvent or QuestTaskType.MillCompletedEvent => FarmWait.For(Producers(task)),
        QuestTaskType.ResourceChanged when !string.IsNullOrEmpty(task.param) => FarmWait.For(FarmWait.MakersOf(task.param)),
        QuestTaskType.Crafting when !string.IsNullOrEmpty(task.param) => WorkshopCollect.DelayOf(task.param, task.amount - task.runtimeProgress),
        QuestTaskType.BuildingConstructionComplete => DelayOfSite(Sites(task).FirstOrDefault()),
        // Any of the merchant's offers will do.
        QuestTaskType.MarketSellOffers when string.IsNullOrEmpty(task.param) => DelayOfOffers(Find(task)),
        QuestTaskType.MarketSell or QuestTaskType.MarketSellOffers or QuestTaskType.TrollMerchant => DelayAt(Find(task)),
        _ => null,
    };

    /// <summary>Whether a task needs a merchant who is away.</summary>
    public static bool IsMerchantAway(ProtoQuestTask task) =>
        task.type is QuestTaskType.MarketSell or QuestTaskType.MarketSellOffers && AwaySign.SecondsAt(Find(task)) > 0;

    /// <summary>When the player can serve a merchant, who may be away or want what the player doesn't have yet.</summary>
    public static Delay? DelayOfOffers(SceneObject? merchant) =>
        DelayAt(merchant) ?? merchant?.GetInChildren<MerchantBehavior>()?.Delay ?? merchant?.GetInChildren<DragonMerchantBehavior>()?.Delay;

    /// <summary>Tells the player to wait, if there is a delay. False if there is none.</summary>
    public static bool TellToWait(Delay? delay)
    {
        if (delay is not null)
            ToasterHelper.ShowInfoToaster(delay.Words, NoticeSeconds);
        return delay is not null;
    }

    /// <summary>Leads the player to something on the farm, which is only looked for on arrival. It may not exist.</summary>
    public static bool LeadTo(Func<SceneObject?> find) => OnTheFarm.Go(() =>
    {
        if (find() is { } place)
            PointAt(place);
    });

    public static void ShowArrow()
    {
        BouncyArrow.AttachArrow(target, ArrowDirection.Down, 0f, 0f);
        WQEngineNotifications.UIFrozen += HideArrow;
        PlayStateTapGestureHandler.Instance.hanlers += OnTaped;
    }

    /// <summary>Removes the arrow, when the next dialog opens or closes and after a tap on the farm that doesn't empty a workshop.</summary>
    public static void HideArrow(bool frozen)
    {
        BouncyArrow.DetachArrow(target);
        WQEngineNotifications.UIFrozen -= HideArrow;
        PlayStateTapGestureHandler.Instance.hanlers -= OnTaped;
    }

    public static void PointAt(SceneObject place)
    {
        // The salesman stands at one end of his bridge, below his sign.
        target = place.Get<TrollMerchantBehavior>()?.Owner.GetInChildren<ReadyBubble>()?.touch.Owner ?? place;
        // The view rises high enough to show the place to a player who comes from a close-up. On land it doesn't move so far that half of it is mist,
        // but what lies out in the water would stay below the buttons.
        if (WQRtsCameraController.Instance.Alive() is { } eye)
            eye.FocusAtLocation(
                place.Position, eye.maxPerspectiveDistance, 1f, interruptCurrentTween: true, null, clamped: !LandExpansionManager.IsWild(place.Position));
        ShowArrow();
    }

    /// <summary>Debris on the player's own land: in plain sight if possible, then the nearest.</summary>
    internal static SceneObject? FindDebris() =>
        SceneObject.FindAll<RemovableObstacle>().Select(static debris => debris.Owner)
            .Where(static debris => !LandExpansionManager.IsWild(debris.Position))
            .MinBy(static debris => (IsHidden(debris), LessonOverlay.DistanceFromMiddle(debris)));

    private static Delay? DelayOfSite(SceneObject? site) =>
        site?.GetInChildren<TimeConstructionStage>() is { } work && WQTime.SecondsUntil(work.EndTime) is > 0f and var seconds
            ? Delay.For("Building", seconds)
            : null;

    /// <summary>How long a merchant is still away; null if they are there.</summary>
    private static Delay? DelayAt(SceneObject? merchant) => AwaySign.SecondsAt(merchant) is > 0 and var seconds ? Delay.For("Away", seconds) : null;

    private static void OnTaped(WQGestureEvent gesture)
    {
        // A workshop hands out one finished piece with each tap, and only then opens its window.
        if (gesture is WQTapEvent && target.Alive()?.Get<WorkshopCollect>()?.HasGoods != true)
            Routines.Run(WQUIManager.Instance!.Owner, HideAfterwards());
    }

    /// <summary>The tap must first reach what the arrow points at.</summary>
    private static IEnumerator HideAfterwards()
    {
        yield return null;
        HideArrow(frozen: true);
    }

    private static SceneObject? Find(ProtoQuestTask task) => task.type switch
    {
        QuestTaskType.MillStartedEvent or QuestTaskType.MillCompletedEvent => FarmWait.First(Producers(task)),
        QuestTaskType.MarketSell or QuestTaskType.MarketSellOffers =>
            FindProducers(task.param2 ?? "").FirstOrDefault() ?? MerchantBehavior.Instance.Alive()?.Owner,
        QuestTaskType.BuildingConstructionComplete => Sites(task).FirstOrDefault(),
        QuestTaskType.TrollMerchant => SceneObject.FindFirst<TrollMerchantBehavior>().Alive()?.Owner,
        QuestTaskType.GenericEvent when task.param == "FunFair" => SceneObject.FindFirst<RiverMaidGrotto>().Alive()?.Owner,
        _ => null,
    };

    /// <summary>Whether something that stands nearer covers this on the screen.</summary>
    private static bool IsHidden(SceneObject thing)
    {
        if (Camera.Main is not { } camera)
            return false;
        var seen = camera.WorldToScreen(thing.Position + new Vector3(0f, WQObstructionManager.tileSize / 4f, 0f));
        return Rays.All(camera.ScreenToRay(new Vector2(seen.X, seen.Y)), EntityTouchController.MaskWith([]))
            .Exists(hit => hit.Collider.Owner is var other && other != thing && other.Position.Z < thing.Position.Z);
    }

    private static SceneObject? FindChest() =>
        SceneObject.FindAll<TreasureChestController>().Select(static chest => chest.Owner)
            .Where(static chest => !LandExpansionManager.IsWild(chest.Position)).MinBy(LessonOverlay.DistanceFromMiddle);

    /// <summary>An ornament, which nobody misses if it is moved.</summary>
    private static SceneObject? FindOrnament() =>
        SceneObject.FindAll<HoldToEdit>().Select(static thing => thing.Owner)
            .Where(static thing => thing.Get<WQDataScript>()?.Data is ProtoDecoration && !LandExpansionManager.IsWild(thing.Position))
            .MinBy(static thing => (IsHidden(thing), LessonOverlay.DistanceFromMiddle(thing)));

    /// <summary>Finds things by the id of their record, the id of its first variant, or their group. Merchants have records, too.</summary>
    private static IEnumerable<SceneObject> FindProducers(string id) => new[]
    {
        WQEntitiesManager.GetWorldEntitiesByProtoId(id),
        WQEntitiesManager.GetWorldEntitiesByProtoId(id + "_01"),
        WQEntitiesManager.GetWorldEntitiesByGroupName(id + "_Group"),
    }.FirstOrDefault(static found => found.Any()) ?? [];

    /// <summary>The buildings of a task that builders are still working on.</summary>
    private static IEnumerable<SceneObject> Sites(ProtoQuestTask task) =>
        FindProducers((task.param ?? "").Replace("_Group", "")).Where(static building => building.Get<MultiStageBuilding>() is { Complete: false });

    private static IEnumerable<SceneObject> Producers(ProtoQuestTask task) => FindProducers((task.param ?? "").Replace("_loot", ""));
}
