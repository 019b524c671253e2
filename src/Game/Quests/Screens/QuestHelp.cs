namespace Shopvane;

/// <summary>Leads the player to the place where a task or daily work can be done, and puts the arrow there.</summary>
public static class QuestHelp
{
    private const float NoticeSeconds = 2.5f;

    /// <summary>It outlives the dialog that asked.</summary>
    private static SceneObject? target;

    /// <summary>False when no place is known: then only a hint helps.</summary>
    public static bool Lead(ProtoQuestTask task)
    {
        // A building site is worth a look all the same.
        if (TellToWait(DelayOf(task)) && task.type != QuestTaskType.BuildingConstructionComplete)
            return true;
        var param = task.param ?? "";
        switch (task.type)
        {
            case QuestTaskType.MarketBuy when param.Length > 0:
                return OnTheFarm.Go(() => Market.OpenDialog(param.Split(',')[0]));
            case QuestTaskType.BuildingConstructionComplete when Sites(task).FirstOrDefault() is null:
                return OnTheFarm.Go(() => Market.OpenDialog(param.Replace("_Group", "_01")));
            case QuestTaskType.Crafting when param.Length > 0:
                return OnTheFarm.Go(() => GameActionUtils.GotoCrafting(param));
            case QuestTaskType.LandExpansion when param.Length > 0:
                return OnTheFarm.Go(() => GameActionUtils.gotoLandExpansion([param]));
            case QuestTaskType.LandExpansion when LandExpansionManager.Instance.Alive()?.NextPlot is not null:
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
        // Only there can be told what hides behind a house.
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

    /// <summary>Null when it can be done now.</summary>
    public static Delay? DelayOf(ProtoQuestTask task) => task.type switch
    {
        QuestTaskType.GenericEvent when EverydayWorkManager.WorkOf(task.param) is { } work => EverydayWorkGuide.DelayOf(work),
        QuestTaskType.MillStartedEvent or QuestTaskType.MillCompletedEvent => FarmWait.For(Producers(task)),
        QuestTaskType.ResourceChanged when !string.IsNullOrEmpty(task.param) => FarmWait.For(FarmWait.MakersOf(task.param)),
        QuestTaskType.Crafting when !string.IsNullOrEmpty(task.param) => WorkshopCollect.DelayOf(task.param, task.amount - task.runtimeProgress),
        QuestTaskType.BuildingConstructionComplete => DelayOfSite(Sites(task).FirstOrDefault()),
        // Any of his offers will do.
        QuestTaskType.MarketSellOffers when string.IsNullOrEmpty(task.param) => DelayOfOffers(Find(task)),
        QuestTaskType.MarketSell or QuestTaskType.MarketSellOffers or QuestTaskType.TrollMerchant => DelayAt(Find(task)),
        _ => null,
    };

    /// <summary>He may also want what the player doesn't have yet.</summary>
    public static Delay? DelayOfOffers(SceneObject? merchant) =>
        DelayAt(merchant) ?? merchant?.GetInChildren<MerchantBehavior>()?.Delay ?? merchant?.GetInChildren<DragonMerchantBehavior>()?.Delay;

    private static Delay? DelayOfSite(SceneObject? site) =>
        site?.GetInChildren<TimeConstructionStage>() is { } work && WQTime.SecondsUntil(work.EndTime) is > 0f and var seconds
            ? Delay.For("Building", seconds)
            : null;

    /// <summary>A merchant may be on the road.</summary>
    private static Delay? DelayAt(SceneObject? merchant) => AwaySign.SecondsAt(merchant) is > 0 and var seconds ? Delay.For("Away", seconds) : null;

    /// <summary>True, and the player knows, when he would stand there for nothing.</summary>
    public static bool TellToWait(Delay? delay)
    {
        if (delay is not null)
            ToasterHelper.ShowInfoToaster(delay.Words, NoticeSeconds);
        return delay is not null;
    }

    /// <summary>To something on the farm that is looked for once the player is there; it may be nowhere.</summary>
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

    /// <summary>The next dialog that opens or closes takes it away, and so does a tap on the farm.</summary>
    public static void HideArrow(bool frozen)
    {
        BouncyArrow.DetachArrow(target);
        WQEngineNotifications.UIFrozen -= HideArrow;
        PlayStateTapGestureHandler.Instance.hanlers -= OnTaped;
    }

    private static void OnTaped(WQGestureEvent gesture)
    {
        if (gesture is WQTapEvent)
            Routines.Run(WQUIManager.Instance!.Owner, HideAfterwards());
    }

    /// <summary>The tap is still to reach what the arrow points at.</summary>
    private static IEnumerator HideAfterwards()
    {
        yield return null;
        HideArrow(true);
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

    /// <summary>The nearest that lies on the player's own land, best in plain sight.</summary>
    private static SceneObject? FindDebris() =>
        SceneObject.FindAll<RemovableObstacle>().Select(static debris => debris.Owner)
            .Where(static debris => !LandExpansionManager.IsWild(debris.Position))
            .MinBy(static debris => (IsHidden(debris), LandExpansionManager.IsMisty(debris.Position), LessonOverlay.DistanceFromMiddle(debris)));

    /// <summary>Something that stands nearer is seen at the same spot.</summary>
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
            .Where(static chest => !LandExpansionManager.IsMisty(chest.Position)).MinBy(LessonOverlay.DistanceFromMiddle);

    /// <summary>Something that nobody misses where it stands.</summary>
    private static SceneObject? FindOrnament() =>
        SceneObject.FindAll<HoldToEdit>().Select(static thing => thing.Owner)
            .Where(static thing => thing.Get<WQDataScript>()?.Data is ProtoDecoration && !LandExpansionManager.IsMisty(thing.Position))
            .MinBy(static thing => (IsHidden(thing), LessonOverlay.DistanceFromMiddle(thing)));

    /// <summary>The record itself, its first kind, or anything of its group. Merchants have records, too.</summary>
    private static IEnumerable<SceneObject> FindProducers(string id) => new[]
    {
        WQEntitiesManager.GetWorldEntitiesByProtoId(id),
        WQEntitiesManager.GetWorldEntitiesByProtoId(id + "_01"),
        WQEntitiesManager.GetWorldEntitiesByGroupName(id + "_Group"),
    }.FirstOrDefault(static found => found.Any()) ?? [];

    /// <summary>Where the builders are at work on it.</summary>
    private static IEnumerable<SceneObject> Sites(ProtoQuestTask task) =>
        FindProducers((task.param ?? "").Replace("_Group", "")).Where(static building => building.Get<MultiStageBuilding>() is { Complete: false });

    private static IEnumerable<SceneObject> Producers(ProtoQuestTask task) => FindProducers((task.param ?? "").Replace("_loot", ""));

    public static void PointAt(SceneObject place)
    {
        target = place;
        // Not so far that half of the view is mist, and from high enough to see the place all the same: the player may come from a close-up.
        if (WQRtsCameraController.Instance.Alive() is { } eye)
            eye.FocusAtClampedLocation(place.Position, eye.maxPerspectiveDistance);
        ShowArrow();
    }
}
