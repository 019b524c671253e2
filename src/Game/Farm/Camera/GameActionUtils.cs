namespace Shopvane;

/// <summary>Camera moves for scripted scenes, and the ways by which quests lead the player somewhere.</summary>
public static class GameActionUtils
{
    public static SceneObject? FindObjectByName(string gameObjectName) => SceneObject.FindActive(gameObjectName);

    /// <summary>Finds something on the farm: what came with the land, what was bought, or the site where it is being built.</summary>
    public static SceneObject? FindInWorld(string name) =>
        FindObjectByName(name) ?? FindObjectByName(name + "(Clone)") ?? FindObjectByName("Construction_" + name);

    /// <summary>Moves the camera, and ignores touches until it has arrived. Where no camera can move, the callback runs at once.</summary>
    public static void PanCameraUninterrupted(Vector3 position, float distance = 0f, Action? callback = null)
    {
        if (Camera.Main == null || Camera.Main.Get<WQRtsCameraController>() == null)
        {
            callback?.Invoke();
            return;
        }
        WQRtsCameraController.FocusCameraAt(position, distance, () =>
        {
            Listen(true);
            callback?.Invoke();
        }, 1f);
        // Only now, as the new move cuts off the one before it, which then lets touches through again.
        Listen(false);

        static void Listen(bool listens)
        {
            if (WQTouchManager.Instance != null)
                WQTouchManager.Instance.ProcessInput = listens;
        }
    }

    /// <summary>Registers the functions by which design data lead the player somewhere. All but gotoDialog return true even if they lead nowhere.</summary>
    internal static void ProtoExpressionInit()
    {
        Register("gotoCrafting", "'item_id'", gotoCrafting);
        Register("gotoMarket", "'category','item_id'", gotoMarket);
        Register("gotoInventory", "'item_id'", gotoInventory);
        Register("gotoLandExpansion", "'epxansion_id'", gotoLandExpansion);
        Register("gotoBuilding", "'building_id'", gotoBuilding);
        Register("gotoDialog", "'dialog_name'", static args => WQUIManager.Instance?.OpenDialogByName((string)args[0]!) is not null);

        static void Register(string name, string hint, Func<object?[], bool> way) => ProtoExpression.RegisterFunction(name, hint, args => way(args));
    }

    /// <summary>Shows the building and touches it. Without one, opens the store where it can be bought.</summary>
    public static void gotoBuilding(string buildingId)
    {
        var building = MultiStageConstructionSite.GetInstanceById(buildingId)?.Owner
            ?? WQEntitiesManager.GetWorldEntitiesByProtoId(buildingId).FirstOrDefault();
        if (building is null)
        {
            Market.OpenDialog(buildingId);
            return;
        }
        WQRtsCameraController.FocusCameraAt(building.Position, () =>
        {
            if (building != null)
                building.SendMessage("OnInteract");
        });
    }

    /// <summary>
    /// Leads to an item: where it lies ready, else to the workshop that makes it, else to whatever brings it forth on the farm, or to the guide.
    /// </summary>
    /// <param name="offersToFinish">If the workshop is busy, asks first whether to finish its job for gems.</param>
    public static void GotoCrafting(string itemId, bool offersToFinish = false)
    {
        if (WorkshopCollect.WithReady(itemId) is { } ready)
        {
            QuestHelp.PointAt(ready.Owner);
            BouncyArrow.KeepWhile(() => WorkshopCollect.WithReady(itemId) == ready);
            return;
        }
        if (ItemManager.Instance?.GetItem(itemId) is { } item && WorkshopCollect.GetInstanceByIdHashSet([.. item.locations()]) is { } maker)
        {
            if (offersToFinish && CraftingManager.Instance?.GetState(maker.GetId()) == CraftingState.Working)
                maker.PopGenericFastFinishDialog(() => maker.ShowItem(itemId));
            else
                maker.ShowItem(itemId);
            return;
        }
        var workshop = FarmWait.First(FarmWait.MakersOf(itemId));
        if (workshop == null)
        {
            if (TuJianDialog.Knows(itemId))
                TuJianDialog.Open(itemId);
            return;
        }
        QuestHelp.PointAt(workshop);
    }

    public static bool gotoBuilding(object?[] args)
    {
        ProtoExpression.CheckArgCount("gotoBuilding", args, "buildingId");
        gotoBuilding((string)args[0]!);
        return true;
    }

    public static bool gotoCrafting(object?[] args)
    {
        ProtoExpression.CheckArgCount("gotoCrafting", args, "itemId");
        GotoCrafting((string)args[0]!, offersToFinish: true);
        return true;
    }

    public static bool gotoInventory(object?[] args)
    {
        ProtoExpression.CheckArgCount("gotoInventory", args);
        return true;
    }

    /// <summary>Shows the plot, and what it takes to get it.</summary>
    public static bool gotoLandExpansion(object?[] args)
    {
        ProtoExpression.CheckArgCount("gotoLandExpansion", args, "expansionId");
        if (LandExpansionManager.Instance.Alive()?.GetLandExpansion((string)args[0]!) is not { } plot)
            return true;
        WQGameNotifications.RaiseLandExpansionHighlight([plot.id]);
        WQRtsCameraController.FocusCameraAt(plot.position, () =>
        {
            // If no window opened, nothing else would end the highlight.
            if (LandExpansionManager.Instance.Alive()?.OnTapWorld(plot) != true)
                WQGameNotifications.RaiseLandExpansionHighlight(null);
        });
        return true;
    }

    /// <summary>Leads to the land that can be had next, and shows its price.</summary>
    public static void GoToNextPlot()
    {
        if (LandExpansionManager.Instance.Alive()?.NextPlot is { } plot)
            gotoLandExpansion([plot.id]);
    }

    public static bool gotoMarket(object?[] args)
    {
        ProtoExpression.CheckArgCount("gotoMarket", args, "category", "itemId");
        Market.OpenDialog((string)args[1]!);
        return true;
    }
}
