namespace Shopvane;

/// <summary>The way to where something is done in the market: a screen, or a place that an arrow shows.</summary>
public sealed record MarketWay(string? Entry, Func<SceneObject?>? Place = null)
{
    private const float MoveSeconds = 0.4f, ArrowSeconds = 6f, NoticeSeconds = 2.5f;

    /// <summary>Places above this height, as a share of the window, have no room for an arrow above them; it points from below.</summary>
    private const float UpperEdge = 0.8f;

    public static readonly MarketWay
        ToLitter = To(static () => SuperMarket.Instance!.FindRubbish()?.Owner) with
        {
            Asks = static () => SuperMarket.Instance.Alive()?.SecondsToRubbish is > 0f and var seconds ? Delay.For("Litter", seconds) : null,
        },
        ToRushHour = To(FindRushHour) with
        {
            Asks = DelayOfRushHour,
        },
        ToStars = ToScreen("Stars") with
        {
            Asks = static () => MarketStarNpcManager.Instance?.SecondsToVisit is > 0f and var seconds ? Delay.For("Star", seconds) : null,
        },
        ToStorehouse = To(static () => HUD.getHUDElementByName("Storehouse")) with
        {
            Asks = DelayOfDelivery,
        },
        ToFullShelf = To(static () => Shelves.MaxBy(static shelf => shelf.cur_GoodsOffer?.remainNum ?? 0)?.Owner) with
        {
            Asks = DelayOfHotSale,
        },
        // A shelf that can be filled at once comes before those that need an order.
        ToEmptyShelf = To(static () => Shelves.MinBy(static shelf => (!shelf.NeedsHands, shelf.NeedsHands && shelf.GoodsToPutUp is null, Left(shelf)))?.Owner),
        ToLowestShelf = To(static () => Shelves.MinBy(static shelf => (!shelf.CanUpgrade, !shelf.IsIdleAndEmpty, (int?)shelf.shelfOffer?.level))?.Owner) with
        {
            Asks = static () => DelayOfShelves(static shelf => shelf.Delay),
        },
        ToWish = To(static () => SceneObject.FindAll<MarketNpcBuyer>().Find(static buyer => buyer.HasPresent)?.Owner) with
        {
            Asks = DelayOfWish,
        },
        ToEarnings = To(static () => FirstToShare?.Owner) with
        {
            Asks = static () => FirstToShare?.SecondsToShare is > 0 and < int.MaxValue and var seconds ? Delay.For("Street", seconds) : null,
        };

    /// <summary>The wait until this can be done; null when it can be done now.</summary>
    public Delay? Delay => Asks?.Invoke();

    private Func<Delay?>? Asks { get; init; }

    /// <summary>Whether the market already has the screen, or a shelf for the goods. Until then, nobody should ask the player to go there.</summary>
    public bool IsOpen => Entry is null
        ? Kind == 0 || SuperMarketMgr.Instance.shelfDatas.Exists(shelf => shelf.kind == Kind)
        : HudEntry.Find(Entry, HudPlace.Market) is { IsKnown: true, IsOpen: true };

    /// <summary>The kind of goods that it is about; 0 for none.</summary>
    private int Kind { get; init; }

    private Func<MarketBuilding?>? Building { get; init; }

    private static List<MarketShelf> Shelves => SuperMarket.Instance!.shelfList;

    /// <summary>The building that earns next.</summary>
    private static MarketBuilding? FirstToShare => SceneObject.FindAll<MarketBuilding>().MinBy(static building => building.SecondsToShare);

    /// <summary>The way to the building's card in the window of the street.</summary>
    public static MarketWay ToBuilding(Func<MarketBuilding?> building) => ToScreen("Street") with { Building = building };

    /// <param name="entry">The name of the HUD entry that opens the screen.</param>
    public static MarketWay ToScreen(string entry) => new(entry);

    /// <summary>The way to the highest shelf that can still be upgraded, for players who want one of this level.</summary>
    public static MarketWay ToShelfFor(int level) =>
        To(static () => Shelves.MaxBy(static shelf => (shelf.CanUpgrade, (int?)shelf.shelfOffer?.level))?.Owner) with
        {
            Asks = () => DelayOfShelves(shelf => shelf.DelayOf((MarketShelfLevel)level)),
        };

    /// <summary>The way to the emptiest shelf for goods of this kind.</summary>
    public static MarketWay ToShelfOf(int kind) => To(() => Shelves.Where(shelf => shelf.Kind == kind).MinBy(Left)?.Owner) with { Kind = kind };

    /// <summary>The way to a hot sale of these goods: to the shelf that sells them or, if there is none, to one that could.</summary>
    public static MarketWay ToHotSaleOf(MarketGoodConf goods) => ToFullShelf with
    {
        Place = () =>
            (Shelves.Find(shelf => shelf.cur_GoodsConf?.id == goods.id && shelf.CanSell()) ?? Shelves.Find(shelf => shelf.Kind == goods.kind))?.Owner,
    };

    /// <summary>The same way for a player who wants certain goods, which may take more praise first.</summary>
    public MarketWay For(MarketGoodConf goods) => this with { Kind = goods.kind, Asks = () => goods.Delay ?? Delay };

    /// <summary>Takes the player there, even from the farm. If it can't be done yet, a notice tells why.</summary>
    public void Lead()
    {
        if (Delay is { } delay)
            MarketTools.ShowMarketToaster(delay.Words, NoticeSeconds);
        else
            Go(Show);
    }

    /// <summary>Does something that is only possible in the market. A player on the farm is taken there first.</summary>
    public static void Go(Action lead)
    {
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        MarketDecorationSetting.CloseTool();
        if (OnTheFarm.IsThere)
            HUD.OnSuperMarketClick();
        Routines.Run(WQUIManager.Instance!.Owner, LeadWhenThere(lead));
    }

    /// <summary>Shows the way to a player who is already in the market.</summary>
    public void Show()
    {
        if (Building?.Invoke() is { } building)
            Routines.Run(WQUIManager.Instance!.Owner, PointAtCard(building));
        else if (Entry is not null)
            MarketHud.Instance!.Lead(Entry);
        else if (Place!() is { } place)
            Routines.Run(WQUIManager.Instance!.Owner, PointAt(place));
        else
            MarketTools.Notice("VNothingThere");
    }

    private static MarketWay To(Func<SceneObject?> place) => new(null, place);

    private static SceneObject? FindRushHour() => MarketHud.Instance is { energyThumb: { Active: true } start }
        ? start
        : MarketHud.Instance?.Get<WQHud>()?.GetHudDisplayForResourceName("market_energy")?.Owner;

    private static Delay? DelayOfRushHour()
    {
        if (SuperMarketMgr.Instance.mEnergy >= MarketConst.burstNeedEnergy)
            return null;
        var part = $"{SuperMarketMgr.Instance.mEnergy}/{MarketConst.burstNeedEnergy}";
        return new Delay(VLoc.T2("Dialogs", "Delay_RushHour", "part", part) ?? "", VLoc.T2("Dialogs", "Delay_Energy", "part", part) ?? "");
    }

    /// <summary>The wait until something can be ordered again, while all places for orders are taken.</summary>
    private static Delay? DelayOfDelivery() => StoreHouseManager.HasPlaceForOrder ? null
        : Delay.For("Orders", StoreHouseManager.StoreHouseStockList.Min(static order => order.StockEndLeftSec)) with
        {
            Words = GameText.Of("StockStoreSlotUsingFull"),
        };

    /// <summary>The next hot sale has to wait until the goods of the present one are sold.</summary>
    private static Delay? DelayOfHotSale() =>
        SuperMarketMgr.Instance.shelfDatas.Exists(static shelf => shelf.state == MarketShelfState.HotSell) ? new Delay(GameText.Of("ZHotTwo")) : null;

    private static Delay? DelayOfWish() =>
        SceneObject.FindAll<MarketNpcBuyer>().Exists(static buyer => buyer.HasPresent) ? null : new Delay(VLoc.T("Dialogs", "Delay_Present") ?? "");

    /// <summary>The wait, if all shelves have one; null as soon as one of them is ready.</summary>
    private static Delay? DelayOfShelves(Func<MarketShelf, Delay?> delay) =>
        SuperMarket.Instance.Alive()?.shelfList is { Count: > 0 } shelves && shelves.TrueForAll(shelf => delay(shelf) is not null) ? delay(shelves[0]) : null;

    private static int Left(MarketShelf shelf) => shelf.IsIdleAndEmpty ? 0 : shelf.cur_GoodsOffer?.remainNum ?? 0;

    /// <summary>Waits for the clouds. A player who was kept from going to the market isn't led there later.</summary>
    private static IEnumerator LeadWhenThere(Action lead)
    {
        while (CloudTransition.IsSeen)
            yield return null;
        if (MarketHud.Instance is { InSupermarket: true } && SuperMarket.Instance != null)
            lead();
    }

    private static IEnumerator PointAtCard(MarketBuilding building)
    {
        building.OnClick();
        yield return null;
        if (SceneObject.FindFirst<MarketJzUpGradePanel>()?.CardOf(building) is { } card)
            yield return PointAt(card.btnUpGrade);
    }

    private static IEnumerator PointAt(SceneObject place)
    {
        if (place.GetInParents<SuperMarket>() != null)
            MarketSpringBg.Get(SuperMarket.Instance!.Bg)?.BringIntoView(place, MoveSeconds);
        MarketShelf.CloseMenu();
        var isAtUpperEdge = LessonOverlay.PlaceOf(place.Position, place.Layer).Y > UpperEdge;
        BouncyArrow.AttachArrow(place, isAtUpperEdge ? ArrowDirection.Up : ArrowDirection.Down, 0f, 0f);
        // A lesson may take the arrow elsewhere, which ends this. While a window hides the place, the time doesn't count.
        // The next press ends it, too, but not the second half of the double click that has asked for the way.
        for (var left = ArrowSeconds; left > 0f && BouncyArrow.Target == place;)
        {
            yield return null;
            if (!BouncyArrow.IsBehindWindow(place))
                left = Pointer.WentDown && !Pointer.IsLeftOver ? 0f : left - Clock.UnscaledDelta;
        }
        BouncyArrow.DetachArrow(place);
    }
}
