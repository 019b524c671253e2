namespace Economy;

/// <summary>What the service offers. Its originals stay; overrides replace or withdraw them for a while.</summary>
public sealed class Catalog
{
    public const string INCENTIVE_CATEGORY = "com.QX.economy.incentives";
    public const string INCENTIVE_UPGRADE_ITEM_PREFIX = "com.QX.economy.incentives";
    public const string REWARD_AD_ITEM_PREFIX = "com.QX.economy.incentives.ad";

    private readonly List<Item> originalItems, overrideItems;
    private readonly Dictionary<string, Campaign> campaigns = [];
    private readonly Dictionary<string, Category> categories = [];
    private readonly Dictionary<string, Experiment> experiments = [];

    public Catalog() : this([], [], [], [], []) { }

    /// <summary>Anything without a code is left out, because it can't be found.</summary>
    public Catalog(
        IEnumerable<Category> categories, IEnumerable<Campaign> campaigns,
        IEnumerable<Item> originalItems, IEnumerable<Item> overrideItems, IEnumerable<Experiment> experiments)
    {
        foreach (var category in categories.Where(static one => one.Code.Length > 0))
            this.categories[category.Code] = category;
        foreach (var campaign in campaigns.Where(static one => one.Code.Length > 0))
            this.campaigns[campaign.Code] = campaign;
        foreach (var experiment in experiments.Where(static one => one.Name.Length > 0))
            this.experiments[experiment.Name] = experiment;
        this.originalItems = [.. originalItems.Where(static one => one.Code.Length > 0)];
        this.overrideItems = [.. overrideItems.Where(static one => one.Code.Length > 0)];
        foreach (var item in AllItems)
        {
            (item.Category, item.Campaign) = (CategoryByCode(item.CategoryCode), CampaignByCode(item.CampaignCode));
            item.Category?.AddItem(item);
            item.Campaign?.AddItem(item);
        }
    }

    /// <summary>What is on offer now. Each call makes a new list, so ask only once when you look for many items.</summary>
    public IReadOnlyList<Item> Items => ItemGroup.Merge(originalItems.Where(static item => !item.IsDeleted), overrideItems);

    public IReadOnlyList<Item> AllItems => [.. originalItems, .. overrideItems];

    public IReadOnlyCollection<Category> Categories => categories.Values;

    public IReadOnlyCollection<Campaign> Campaigns => campaigns.Values;

    public IReadOnlyCollection<Experiment> Experiments => experiments.Values;

    public Item? ItemByCode(string code) => Items.FirstOrDefault(item => item.Code == code);

    public Item? ItemBySku(string sku) => Items.FirstOrDefault(item => item.Sku == sku);

    public Item? ItemBySkuAndVariantCode(string? sku, string? variantCode) => Items.FirstOrDefault(item => item.Sku == sku && item.VariantCode == variantCode);

    public Category? CategoryByCode(string? code) => code is null ? null : categories.GetValueOrDefault(code);

    public Campaign? CampaignByCode(string? code) => code is null ? null : campaigns.GetValueOrDefault(code);

    public Experiment? ExperimentByName(string name) => experiments.GetValueOrDefault(name);

    public HashSet<string> GetAllItemSkus() => [.. AllItems.SelectMany(static item => new[] { item.Sku, item.OriginalSku }).OfType<string>()];

    public bool HasData() => categories.Count > 0 && originalItems.Count > 0;

    /// <summary>Adds a newer answer of the service. It holds only those originals that have changed, but everything else completely.</summary>
    public Catalog Combine(Catalog? catalog) => catalog is null ? this : new Catalog(
        catalog.Categories.Select(static one => Category.FromDictionary(one.ToDictionary())),
        catalog.Campaigns.Select(static one => Campaign.FromDictionary(one.ToDictionary())),
        ItemGroup.Merge(originalItems.Where(static item => !item.IsDeleted), catalog.originalItems),
        catalog.overrideItems,
        catalog.Experiments);

    public IReadOnlyList<Item> RewardAdItems() => Incentives(REWARD_AD_ITEM_PREFIX);

    public IReadOnlyList<Item> UpgradeIncentiveItems() => Incentives(INCENTIVE_UPGRADE_ITEM_PREFIX);

    public IReadOnlyList<Item> TrialPayAdItems() => [.. RewardAdItems().Where(static item => Says(item, "ad_provider", "trial_pay"))];

    public IReadOnlyList<Item> VadeRewardAdItemsForSlot(string slot) =>
        [.. RewardAdItems().Where(item => Says(item, "ad_provider", "vade") && Says(item, "ad_slot", slot))];

    public OrderedMap ToDictionary() => new()
    {
        ["class"] = "catalog",
        ["categories"] = Categories.Select(static one => one.ToDictionary()).ToList(),
        ["campaigns"] = Campaigns.Select(static one => one.ToDictionary()).ToList(),
        ["experiments"] = Experiments.Select(static one => one.ToDictionary()).ToList(),
        ["originalItems"] = originalItems.ConvertAll(static one => one.ToDictionary()),
        ["overrideItems"] = overrideItems.ConvertAll(static one => one.ToDictionary()),
    };

    public static Catalog FromDictionary(OrderedMap saved) => new(
        saved.GetRecords("categories", Category.FromDictionary),
        saved.GetRecords("campaigns", Campaign.FromDictionary),
        saved.GetRecords("originalItems", Item.FromDictionary),
        saved.GetRecords("overrideItems", Item.FromDictionary),
        saved.GetRecords("experiments", Experiment.FromDictionary));

    private List<Item> Incentives(string prefix) =>
        [.. CategoryByCode(INCENTIVE_CATEGORY)?.Items.Where(item => item.Code.StartsWith(prefix, StringComparison.Ordinal)) ?? []];

    private static bool Says(Item item, string key, string value) => string.Equals(item.XData.GetString(key), value, StringComparison.OrdinalIgnoreCase);
}
