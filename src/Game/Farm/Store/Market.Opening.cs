namespace Shopvane;

/// <summary>Where the store opens: at what was asked for or suggested, at more of what the player took out last, or at something new.</summary>
public partial class Market
{
    private const string Wheat = "Wheat_Crop_Group", SuggestedPrefs = "SuggestedToBuild";

    /// <summary>Whether the store has opened at the suggestion, so that the player knows it.</summary>
    private static bool isSuggestionSeen;

    /// <summary>What the player took out of the store last, and where its card was in the list.</summary>
    private static readonly PerGame<(string? Id, Vector3 Place)> taken = new(static () => default);

    /// <summary>The tab that was open when the store closed last.</summary>
    private MarketCategoryInfo? lastTab;

    private (string? ItemId, MarketCategory Category)? _requestedSelection;

    /// <summary>The thing at which the store opens, with an arrow, until the player has seen it there and built something or closed the store.</summary>
    private static string? Suggested => Prefs.GetString(SuggestedPrefs) is { Length: > 0 } id ? id : null;

    /// <summary>Whether something was suggested that the player can pay.</summary>
    public static bool IsSuggesting => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(Suggested) is { } item
        && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(item.purchaseCosts ?? [], purse);

    /// <summary>What the player took out last, or the next lot of its kind; null once there is no more of it.</summary>
    private static string? MoreOfTheSame => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(taken.Value.Id) is { } last
        ? FirstBuyable(item => item == last || item.groupName is { Length: > 0 } group && group == last.groupName) : null;

    /// <summary>The next wheat field, which is worth its price at level 4; null at all other levels, and for players who have four.</summary>
    private static string? NextWheatField => WQLevelManager.CurLevel == 4 && WQEntitiesManager.GetWorldEntitiesByGroupName(Wheat).Count < 4
        ? FirstBuyable(static item => item.groupName == Wheat) : null;

    /// <summary>Opens the store at a thing, as soon as no other dialog is open.</summary>
    public static void OpenDialog(string itemId) => OpenAt((itemId, MarketCategory.None));

    public static void OpenDialog(MarketCategory marketCategory) => OpenAt((null, marketCategory));

    /// <summary>Suggests something new to build, unless the player has it.</summary>
    public static void Suggest(string itemId)
    {
        if (Suggested == itemId || WQEntitiesManager.GetWorldEntitiesByProtoId(itemId).Count > 0)
            return;
        Prefs.SetString(SuggestedPrefs, itemId);
        isSuggestionSeen = false;
    }

    /// <summary>
    /// Called when something has been placed, or the player wants nothing: the store then opens where the player was last, and no longer at what was suggested.
    /// A suggestion that the player hasn't seen yet stays, as the store may have opened at something else.
    /// </summary>
    /// <param name="built">The id of what was placed.</param>
    public static void ForgetSuggestion(string? built = null)
    {
        if (isSuggestionSeen || built == Suggested)
            Prefs.DeleteKey(SuggestedPrefs);
    }

    /// <summary>Remembers what the player takes out, as players often want another.</summary>
    public void Remember(MarketCard card) => taken.Value = (card.ItemId, itemGrid.Owner.LocalPosition + card.Owner.LocalPosition);

    /// <summary>Opens the store on the player's own farm. Players who are elsewhere go there first, as only there is ground to build on.</summary>
    private static void OpenAt((string?, MarketCategory) selection)
    {
        if (OnTheFarm.IsFar || WQGameManager.VisitMode)
        {
            OnTheFarm.Go(() => OpenAt(selection));
            return;
        }
        DialogManager.Instance?.Add(() =>
        {
            if (WQUIManager.Instance?.OpenCustomDialog<Market>() is { } store)
                store._requestedSelection = selection;
        });
    }

    /// <summary>Opens the store where it was asked to open, or else where the player will most likely go on.</summary>
    private void SetStartingTab()
    {
        if (Array.Find(_categories, static c => c.tab.IsOn) is { } chosen)
        {
            SetCategoryByCategoryId(chosen.categoryId);
            return;
        }
        var more = MoreOfTheSame;
        if (_requestedSelection is null && (Suggested ?? more ?? NextWheatField) is { } id && SelectCategoryOf(id))
        {
            isSuggestionSeen = true;
            if (id == more)
                ShowWhereItWas(id);
            if (id == Suggested || id == NextWheatField)
                HintItem(id);
            return;
        }
        var wanted = Array.Find(_categories, static c => IsCategoryUnlocked(c) && AlertsOf(c) > 0) ?? lastTab.Alive();
        var useful = ItemsOf(defaultCategory).Any(static item => item.IsBuyable()) ? null
            : Array.Find(_categories, static c => IsCategoryUnlocked(c) && ItemsOf(c).Any(static item => item.IsBuyable()));
        SetCategoryByCategoryId((wanted ?? useful ?? defaultCategory).categoryId);
    }

    /// <summary>Scrolls the list so that the card is where the last one was taken: a player who doesn't look again buys the same.</summary>
    private void ShowWhereItWas(string itemId)
    {
        if (draggablePanel.Enabled && FindCard(itemId) is { } card)
            itemGrid.Owner.LocalPosition = taken.Value.Place - card.Owner.LocalPosition;
    }

    /// <summary>
    /// Scrolls down to the last card that is new, as new cards come below the others, or else to the first thing that can still be built:
    /// after some weeks, what the player has already fills the first screens of a tab.
    /// </summary>
    private void ShowNews()
    {
        if (_currentlyDisplayedCards.FindLast(static card => WQAlertManager.AlertExistsForId(card.ItemId)) is not { } news)
        {
            if (_currentlyDisplayedCards.Find(static card => !card.IsLocked) is { } open)
                GotoItem(open.ItemId);
            return;
        }
        if (!draggablePanel.Enabled || IsInView(news))
            return;
        var lowest = draggablePanel.Get<Panel>()!.clip.Y + draggablePanel.margin + itemGrid.cell.Y / 2f;
        itemGrid.Owner.LocalPosition = itemGrid.Owner.LocalPosition with { Y = lowest - news.Owner.LocalPosition.Y };
    }

    private static string? FirstBuyable(Func<IProtoMarketItem, bool> isWanted) =>
        (WQProtoDatabase.All<IProtoMarketItem>().FirstOrDefault(item => isWanted(item) && item.IsBuyable() && !MarketCard.IsFull(item)) as ProtoData)?.id;
}
