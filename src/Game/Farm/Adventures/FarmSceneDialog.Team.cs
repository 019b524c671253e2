namespace Shopvane;

/// <summary>The choice of who goes, and the payment for what they take along.</summary>
public partial class FarmSceneDialog
{
    private const int MostPedestals = 6;

    private int RequirementCost =>
        InventoryHelper.Currency is { } purse ? InventoryHelper.GetRemainingItemsCost(_ruinObject.EntryRequirements, purse) : 0;

    private bool CanExplore =>
        _farmHandSlots.Count > 0 && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(_ruinObject.EntryRequirements, purse);

    /// <summary>Starts the exploration. While the button is grey, it tells what is missing.</summary>
    [Callable]
    public void OnTapExplore()
    {
        if (_closing)
            return;
        if (_farmHandSlots.HeroIds.Exists(static id => HeroManager.Instance!.GetHero(id) is null))
        {
            // A friend's visit has ended while the window was open, so the player chooses again.
            PopulateCell();
            return;
        }
        if (!CanExplore)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", _farmHandSlots.Count == 0 ? "Adventure_NobodyYet" : "Adventure_Items") ?? "", 2f);
            return;
        }
        var heroes = _farmHandSlots.HeroIds;
        _closing = true;
        foreach (var (item, count) in _ruinObject.EntryRequirements)
            InventoryHelper.Currency!.Remove(item, count, _ruinObject.IsPrizedAnimal ? "PrizedAnimalStart" : "POIExplore");
        InventoryHelper.AddProgress(1);
        _ruinObject.StartExploration(heroes);
        Close();
    }

    /// <summary>Buys all items that the exploration still needs, for gems.</summary>
    [Callable]
    public void OnTapBuyRequirements()
    {
        var (needs, purse, price) = (_ruinObject.EntryRequirements, InventoryHelper.Currency!, RequirementCost);
        // The publisher's statistics know the two kinds of places by these names.
        var reason = _ruinObject.IsPrizedAnimal ? "PrizedAnimalBuyRequirements" : "FarmSceneBuyRequirements";
        GemPurchase.Offer(
            price, _ruinObject.ProtoData!.TrackType, _ruinObject.RecordId, reason,
            () => price > 0 && InventoryHelper.GetRemainingItemsCost(needs, purse) == price,
            () =>
            {
                foreach (var (item, missing) in InventoryHelper.GetRemainingItems(needs, purse))
                    purse.Add(item, missing, reason, allowMaxOverflow: true);
            });
    }

    /// <summary>Invites friends to come along.</summary>
    [Callable]
    public void OpenInvitationDialog() => WQUIManager.Instance?.OpenCustomDialog<FriendInvitationDialog>()?.Setup(PopulateCell);

    public void RefreshExploreButton()
    {
        ExploreButton.Paint(CanExplore ? "green" : "grey");
        foreach (var cell in RequirementGroup.Owner.GetAllInChildren<FarmSceneItemCell>())
            cell.UpdateLabels();
        RequirementBuyButton.Active = RequirementCost > 0;
        RequirementCostLabel.Text = $"{RequirementCost}";
        if (IsGuided)
            Guide();
    }

    /// <summary>Sorts heroes for the list: first those who are free, with guests before the player's own hands.</summary>
    private static IEnumerable<string> InOrder(HeroManager heroes, IEnumerable<string> ids) => ids
        .OrderByDescending(id => heroes.GetHero(id) is { IsAvailable: true })
        .ThenByDescending(id => heroes.GetHero(id) is { IsFreeKnight: true })
        .ThenByDescending(id => heroes.GetHero(id)?.ProtoData?.heroType == HeroType.Knight)
        .ThenBy(id => heroes.GetProtoHero(id)?.sortPriority ?? 99);

    private void ShowChoice(ProtoRuin record)
    {
        var time = WQTime.SecondsAsFormattedString(record.timeRequiredForCompletionSeconds, 2);
        ExploreLabel.Text = VLoc.T2("Dialogs", "Adventure_Explore_" + record.id, "time", time) ?? "";
        HintLabel1.Text = VLoc.T2("Dialogs", "Adventure_Place_" + record.id, "name", record.GetItemTitle()) ?? "";
        AddPedestals();
        _farmHandSlots = new FarmSceneSlots(_pedastals);
        _farmHandSlots.Changed += OnTeamChanged;
        RewardGroup.Setup(_ruinObject);
        RequirementGroup.Fill<FarmSceneItemCell, KeyValuePair<string, int>>(
            _ruinObject.EntryRequirements, static (cell, need) => cell.Setup(need.Key, need.Value));
        PopulateCell();
        OnTeamChanged();
    }

    private void PopulateCell()
    {
        var heroes = HeroManager.Instance!;
        var ids = heroes.ExploreHeroes.Where(id => heroes.GetHero(id) is not { CurrentState: HeroState.EXPIRED or HeroState.DISPATCHED }).ToList();
        _ruinObject.HeroFilter?.Invoke(ids);
        var unlocked = heroes.GetHeroUnlockedWithRuin(_ruinObject.RecordId);
        if (ForcedFlow && unlocked != null)
            ids.RemoveAll(id => id != unlocked && heroes.GetHero(id) is not { IsFriend: true });
        // A new hero may have moved the others to different cards, so those who were chosen are chosen again.
        var chosen = _farmHandSlots.TakeAll();
        ScrollGrid.Fill<FarmSceneFarmHandCell, string>(InOrder(heroes, ids), (card, id) =>
        {
            card.Setup(id);
            card.Get<FarmSceneFarmHandModel>()!.Setup(card, _farmHandSlots);
        });
        var cards = ScrollGrid.Owner.GetAllInChildren<FarmSceneFarmHandModel>();
        foreach (var id in chosen)
            if (cards.Find(card => card.HeroId == id) is { } card)
                _farmHandSlots.Toggle(card);
    }

    private void OnTeamChanged()
    {
        RewardGroup.ShowFor(_farmHandSlots.HeroIds);
        RefreshExploreButton();
    }

    private void AddPedestals()
    {
        for (var i = 0; i < Math.Min(_ruinObject.NumHeroSlots, MostPedestals); i++)
        {
            var pedestal = i == 0 ? PedestalTemplate : Instantiate(PedestalTemplate, PedestalTemplate.Parent);
            (pedestal.Name, pedestal.Active) = ($"pedastal{i + 1}", true);
            _pedastals.Add(pedestal);
        }
        UpdatePedastals();
    }

    /// <summary>Keeps the pedestals at their places before the camera, the nearer ones in front.</summary>
    private void UpdatePedastals()
    {
        if (Camera.Showing(_ruinObject.Owner.Layer) is not { } eye || Camera.Showing(Owner.Layer) is not { } window)
            return;
        foreach (var (pedestal, place) in _pedastals.Zip(_ruinObject.FarmHand_Positions))
        {
            pedestal.Position = window.ViewportToWorld(eye.WorldToViewport(place.Position));
            pedestal.LocalPosition = pedestal.LocalPosition with { Z = -10f + pedestal.LocalPosition.Y * 0.02f };
        }
    }
}
