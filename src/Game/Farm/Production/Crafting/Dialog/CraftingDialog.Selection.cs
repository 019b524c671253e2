namespace Shopvane;

/// <summary>The chosen item, and its recipe.</summary>
public partial class CraftingDialog
{
    private static readonly PerRun<Dictionary<string, int>> LastAmounts = new(static () => []);

    public SceneObject? RequirementPrefab, IngredientPrefab;

    /// <summary>For recipes of one, two and three ingredients: the plates, and the object below them that gets the ingredients.</summary>
    public SceneObject[] IngredientGroups = [], RequirementGrid = [];

    /// <summary>Where the goods lie on a strip that turns: the strip, and the panel that is dragged.</summary>
    public WQSnappedPanel? SnappedPanel;

    public SceneObject? CraftPanel;

    /// <summary>The parts of the recipe, which fade together.</summary>
    public FadeGroup[] FadeGroups = [];

    /// <summary>The arrow from the recipe to the workshop.</summary>
    public Panel? hintArrow;

    public Sprite? ItemPicture;
    public Label? NameLabel, TimeLabel;

    /// <summary>The level from which on the item can be made.</summary>
    public Label? ExtraLabel;

    /// <summary>Seconds until the recipe of a new item replaces the old one.</summary>
    public float SecondsBeforeFadeIn = 0.5f;

    /// <summary>How much the recipe and the arrow fade in a second.</summary>
    public float FadeOutRate = 3f, FadeInRate = 5f;

    private readonly Dictionary<string, int> _ingredients = [], _recipe = [];
    private string? _selectedItem, _newItem;
    private int _selectedItemSeconds;
    private float _cooldown, _alpha, arrowTime, heldTime;
    private bool arrowHeld;
    private CraftingCell? heldCell;

    /// <summary>The item whose recipe is shown; null while it changes.</summary>
    public string? SelectedItem => _selectedItem;

    /// <summary>How many pieces a job makes here, whatever the item is.</summary>
    private int _selectedItemCount => Math.Clamp(WorkshopManager.Instance?.ChosenAmount(_locationId) ?? 1, 1, _workshop.Alive()?.GetLimit() ?? 1);

    /// <summary>Whether the player holds one of the goods.</summary>
    public bool IsHolding => heldCell != null;

    public override void Update()
    {
        if (_isClosing)
            return;
        FadeHintArrow();
        if (_newItem is null)
            return;
        _cooldown -= Clock.Delta;
        // While the player holds something, that stays the chosen item.
        if (_selectedItem != _newItem && _cooldown <= 0f && _alpha <= 0f && !Pointer.IsDown)
            SelectItem(_newItem);
        _alpha = _selectedItem == _newItem ? MathF.Min(_alpha + FadeInRate * Clock.Delta, 1f) : MathF.Max(_alpha - FadeOutRate * Clock.Delta, 0f);
        foreach (var group in FadeGroups)
            group.Alpha = _alpha;
    }

    public void OnKindPress(bool pressed, string id)
    {
        if (!pressed)
            return;
        SelectItem(id);
        (_newItem, _alpha) = (id, 1f);
    }

    public void HoldCell(CraftingCell? cell)
    {
        heldCell = cell;
        BouncingArrow.Show(cell != null && !cell.IsLocked);
        if (cell == null)
        {
            DismissItemDetails();
        }
        else if (!cell.IsLocked)
        {
            ShowItemDetails(cell);
        }
    }

    public bool CheckAllIngredients() =>
        _selectedItem is not null && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(_ingredients, purse);

    public void PlaceArrow(float y)
    {
        if (hintArrow != null)
            hintArrow.Owner.Position = hintArrow.Owner.Position with { Y = y };
    }

    public void OnIngredientPress(bool pressed)
    {
        if (pressed)
        {
            OnCraftingDialogResourceStartHold?.Invoke(this);
            (arrowHeld, arrowTime, heldTime) = (true, 0f, 0f);
        }
        else if (arrowHeld)
        {
            // The arrow can be seen for a second at least.
            (arrowHeld, arrowTime) = (false, MathF.Max(1f - heldTime, 0f));
        }
    }

    public void SetAmount(int amount)
    {
        if (_selectedItem is null)
            return;
        WorkshopManager.Instance?.ChooseAmount(_locationId, _selectedItem, amount);
        SelectItem(_selectedItem);
    }

    public int GetAmount() => _selectedItemCount;

    public void SelectItem(string id)
    {
        if (id != _selectedItem)
            LastAmounts.Value.Clear();
        _selectedItem = id;
        BuyoutPanel.Show(false);
        _ingredients.Clear();
        _recipe.Clear();
        foreach (var grid in RequirementGrid)
            UIHelper.RemoveAllChildren(grid);
        foreach (var slot in Slots)
            slot.Mark(id);
        foreach (var cell in UpgradeCells)
            cell.ShowChoice();
        if (_workshop == null
            || WorkshopManager.Instance?.GetWorkshop(_locationId) is null
            || ItemManager.Instance?.GetItem(id) is not { purchaseCosts: { } costs } item)
            return;
        var level = _workshop.LevelData(_workshop.GetLevel());
        var seconds = (decimal)MathF.Round(item.timeMinutes() * 60f);
        _selectedItemSeconds = (int)(seconds * ((decimal)(level?.timeDiscount ?? 1f) * (_selectedItemCount - 1) + 1m));
        ItemPicture.SetSpriteToFit(item.icon);
        NameLabel.Write(_selectedItemCount > 1 ? $"{item.GetItemTitle()} x{_selectedItemCount}" : item.GetItemTitle());
        TimeLabel.Write(WQTime.SecondsAsFormattedString(_selectedItemSeconds));
        ExtraLabel.Write(item.locked() ? VLoc.T2("Dialogs", "Crafting_UnlockLevel", "level", item.levelUnlock) : "");
        LayRecipe(item, costs, level?.ingredientDiscount ?? 1f);
        if (!item.locked() && !IsPrizeTent && BuysThrough && !CheckAllIngredients())
            ShowBuythroughPanel();
        WQToaster.DismissAllToasters();
    }

    private void LayRecipe(ProtoInventoryItem item, KeyValuePair<string, int>[] costs, float ingredientDiscount)
    {
        var size = Math.Clamp(costs.Length - 1, 0, Math.Max(0, IngredientGroups.Length - 1));
        for (var i = 0; i < IngredientGroups.Length; i++)
            IngredientGroups[i].Active = i == size;
        var grid = RequirementGrid.ElementAtOrDefault(size);
        var places = grid is null ? [] : PlacesIn(grid.Parent!);
        // Several pieces in one job take less than one after the other.
        var share = Math.Clamp(1f - (1f - ingredientDiscount) * (_selectedItemCount - 1), 0f, 1f);
        foreach (var (ingredient, amount) in costs)
        {
            var need = (int)(share * amount * _selectedItemCount);
            var key = $"{_locationId},{ingredient}";
            var last = LastAmounts.Value.GetValueOrDefault(key);
            LastAmounts.Value[key] = _recipe[ingredient] = need;
            if (ItemManager.Instance!.GetItem(ingredient) is not { } record)
                continue;
            if (places.ElementAtOrDefault(_ingredients.Count) is { } place && RequirementPrefab != null && IngredientPrefab != null)
                AddIngredient(grid!, place, record, need, last, item);
            _ingredients[ingredient] = need;
        }
    }

    /// <summary>The plates of a recipe, from top to bottom.</summary>
    private static List<SceneObject> PlacesIn(SceneObject group)
    {
        var plates = new List<SceneObject>();
        foreach (var child in group.Children)
            if (child.Get<Sprite>() is not null)
                plates.Add(child);
        return [.. plates.OrderByDescending(static plate => plate.Position.Y)];
    }

    private void AddIngredient(SceneObject grid, SceneObject place, ProtoInventoryItem ingredient, int need, int last, ProtoInventoryItem item)
    {
        var requirement = UIHelper.AddChild(grid, RequirementPrefab!).Get<CraftingRequirementCell>()!;
        requirement.Owner.Position = place.Position;
        requirement.Setup(ingredient, need, last);
        var cell = UIHelper.AddChild(grid, IngredientPrefab!).Get<CraftingIngredientCell>()!;
        cell.Owner.Position = place.Position;
        cell.Setup(ingredient, need, _locationId, requirement, this, item);
    }

    private void SnapCallback(SceneObject panel, SceneObject cell)
    {
        if (panel == CraftPanel && cell.GetInChildren<CraftingCell>() is { } turnedTo)
            TurnTo(turnedTo.ItemId);
    }

    private void TurnTo(string id)
    {
        _cooldown = _newItem is null ? 0f : SecondsBeforeFadeIn;
        (_newItem, _selectedItem) = (id, null);
        (arrowHeld, arrowTime) = (false, 0f);
    }

    private void FadeHintArrow()
    {
        if (arrowHeld)
            heldTime += Clock.Delta;
        else
            arrowTime -= Clock.Delta;
        if (hintArrow == null)
            return;
        var isShown = arrowHeld || arrowTime >= 0f || _forcedFlow;
        hintArrow.alpha = isShown ? MathF.Min(hintArrow.alpha + FadeInRate * Clock.Delta, 1f) : MathF.Max(hintArrow.alpha - FadeOutRate * Clock.Delta, 0f);
    }
}
