namespace Shopvane;

/// <summary>The editing mode. It shows the chosen decoration over a place, and moves on from place to place until the player stops.</summary>
public partial class MarketDecorationSetting
{
    private const string ToolPath = "supermarket/decoration/tool";
    private const float TapDistance = -200f, ToolDistance = -400f, FollowSeconds = 0.5f;

    /// <summary>How far the hall may be from the middle of the screen to count as in view, as a share of the window.</summary>
    private const float HallInView = 0.5f;

    /// <summary>How far the price may be from the middle of the screen so that it and the place above it can still be seen.</summary>
    private const float PlaceInView = 0.35f;

    private MarketDecorateEditorTools? tool;

    /// <summary>The decoration that the player has picked up to move it.</summary>
    private DecorateItem? inHand;

    /// <summary>The view to return to when the mode ends. Null if the hall was out of view before: the player then stays to see what has changed.</summary>
    private Vector3? viewBefore;

    /// <summary>Takes the taps on the hall while the mode is on.</summary>
    public BoxCollider floorTaps;

    /// <summary>The decoration that is being put up.</summary>
    [Runtime] public MarketDecorateConf? m_DecorateConf;

    [Runtime] public int curDecorateContainerID;

    private SceneObject[] Places => places[m_DecorateConf!.kind];

    /// <summary>Moves the decoration to the place nearest to the tap.</summary>
    [Callable]
    public void OnClick()
    {
        if (tool != null)
            MoveTool(Nearest(m_DecorateConf!.kind));
    }

    public void MoveTool(int place, bool follow = true)
    {
        if (place == curDecorateContainerID)
            return;
        curDecorateContainerID = place;
        ShowTool(follow);
    }

    /// <summary>The next place in order that is empty, else the next with another decoration; -1 when there is none.</summary>
    public int GetNextContainerID(int current)
    {
        var order = Order(m_DecorateConf!.kind);
        var start = Math.Max(0, order.IndexOf(current));
        var isFull = Places.All(place => In(place) != null || Shows(place, m_DecorateConf));
        for (var i = 0; i < order.Count; i++)
        {
            var place = order[(start + i) % order.Count];
            if (!Shows(Places[place], m_DecorateConf) && (isFull || In(Places[place]) == null))
                return place;
        }
        return -1;
    }

    public void setDecorationOne()
    {
        var (conf, model) = (m_DecorateConf!, SuperMarketMgr.Instance);
        // Putting the same decoration here again costs nothing.
        if (In(Places[curDecorateContainerID])?.decorateConf.id != conf.id)
        {
            if (model.GetDecorateCount(conf.id) <= 0)
            {
                if (!InventoryHelper.Pay(conf.cost.key, conf.cost.amount, "BuyFloor"))
                    return;
                model.AddDecorate(conf.id, 1);
            }
            conf.DecorateAccount++;
            model.RemoveDecorate(conf.id, 1);
            Replace(curDecorateContainerID);
        }
        var next = GetNextContainerID(curDecorateContainerID);
        if (next >= 0)
        {
            MoveTool(next);
            return;
        }
        End();
    }

    public void setDecorationAll()
    {
        var (conf, model) = (m_DecorateConf!, SuperMarketMgr.Instance);
        // That includes places where the hall's own floor looks like this: its tiles are smaller, and don't fit beside the new ones.
        var targets = Enumerable.Range(0, Places.Length).Where(place => In(Places[place])?.decorateConf.id != conf.id).ToList();
        var stored = Math.Max(0, model.GetDecorateCount(conf.id));
        var missing = targets.Count - stored;
        if (missing <= 0)
        {
            Fill(targets.Count);
            return;
        }
        var price = missing * conf.cost.amount;
        DecorationConfirmDialog.ShowDecorationConfirmDialog(missing, conf, () =>
        {
            if (InventoryHelper.Pay(conf.cost.key, price, "DecorationAll"))
                Fill(stored);
        });

        void Fill(int taken)
        {
            if (taken > 0)
                model.RemoveDecorate(conf.id, taken);
            conf.DecorateAccount += targets.Count;
            targets.ForEach(Replace);
            End();
        }
    }

    /// <summary>Ends the mode, or puts a decoration that was picked up back to where it was. False when there is nothing to end.</summary>
    public static bool CloseTool()
    {
        if (Instance.Alive()?.inHand.Alive() is { } item)
            item.Cancel();
        else if (Instance.Alive()?.tool.Alive() is { } open)
            open.OnClose();
        else
            return false;
        return true;
    }

    private void Choose(MarketDecorateConf conf)
    {
        if (Instance != this)
            return;
        m_DecorateConf = conf;
        if (LessonOverlay.DistanceFromMiddle(floorTaps.Owner) < HallInView)
            viewBefore ??= SuperMarket.Instance.Alive()?.Bg.Alive()?.target.LocalPosition;
        curDecorateContainerID = Math.Max(0, GetNextContainerID(Array.IndexOf(Places, Places.MinBy(LessonOverlay.DistanceFromMiddle))));
        MarketNotifications.RaiseClickNewOperation();
        // The player may choose another decoration while one is still being put up.
        tool.Alive()?.Close();
        tool = UIHelper.AddChild(Owner, Assets.Load<SceneObject>(ToolPath)!).Get<MarketDecorateEditorTools>()!;
        tool.SetUp(conf, setDecorationAll, OfferOne, static () => MarketNotifications.RaiseDecorateEditorMode(false));
        ShowTool(follow: true);
    }

    /// <summary>Puts one up here. If a new one takes most of the coins, the player is asked first: decorations can't be sold again.</summary>
    private void OfferOne()
    {
        var (conf, offered) = (m_DecorateConf!, tool);
        var isFree = SuperMarketMgr.Instance.GetDecorateCount(conf.id) > 0 || In(Places[curDecorateContainerID])?.decorateConf.id == conf.id;
        LargeSum.Ask(conf.cost.key, isFree ? 0 : conf.cost.amount, () =>
        {
            if (this != null && tool != null && tool == offered)
                setDecorationOne();
        });
    }

    private void ShowTool(bool follow)
    {
        // The buttons are elsewhere now: the second half of a double click would hit the floor behind them, which brings them back.
        Pointer.NoteChange();
        tool!.Owner.LocalPosition = Places[curDecorateContainerID].LocalPosition + new Vector3(0f, 0f, ToolDistance);
        tool.UpdateMsg();
        FitWindows();
        MarketNotifications.RaiseEditorMove(curDecorateContainerID);
        if (follow && LessonOverlay.DistanceFromMiddle(tool.price.Owner) > PlaceInView)
            MarketSpringBg.Get(SuperMarket.Instance.Alive()?.Bg)?.DoAction(tool.Owner, FollowSeconds);
    }

    /// <summary>Puts the decoration up in this place. What was there goes back into storage.</summary>
    private void Replace(int place)
    {
        if (In(Places[place]) is { } old)
        {
            SuperMarketMgr.Instance.AddDecorate(old.decorateConf.id, 1);
            DestroyNow(old.Owner);
        }
        Put(m_DecorateConf!, place);
        SaveDecorateData(m_DecorateConf!.kind, place, m_DecorateConf.id);
    }

    private void End()
    {
        MarketNotifications.RaiseDecorateEditorMode(false);
        if (tool != null)
            tool.Close();
    }

    private void OnEditorMode(bool isEditor)
    {
        floorTaps.Enabled = isEditor && Instance == this;
        ShowSpots();
        if (!isEditor && Instance == this && viewBefore is { } view)
        {
            MarketSpringBg.Get(SuperMarket.Instance.Alive()?.Bg)?.GoTo(view, FollowSeconds);
            viewBefore = null;
        }
        FitWindows();
    }

    private void OnPlacement(bool isEnter, DecorateItem item)
    {
        // When the player picks up another decoration, the first one reports afterwards that it was put down.
        if (isEnter)
            inHand = item;
        else if (inHand == item)
            inHand = null;
        ShowSpots();
    }

    private void ShowSpots() =>
        spots.Active = Instance == this && (floorTaps.Enabled ? m_DecorateConf : inHand.Alive()?.decorateConf)?.kind == (int)DecorateType.Baijian;
}
