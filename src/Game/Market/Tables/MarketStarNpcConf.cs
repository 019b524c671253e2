namespace Shopvane;

/// <summary>
/// A celebrity who visits the market. Lists hold a value for each level of the friendship; what is beyond their end repeats the last one.
/// </summary>
public partial class MarketStarNpcConf
{
    public int id;
    [Column("Name")] public string name = "";
    public string[] unlockConditionConfig = [];
    public string? unlockNeedItemConfig;
    [Column(Separator = '|')] public string[] upgradeNeedItemConfig = [];
    public int[] upgradeNeedXpConfig = [];
    public int[] upgradeGiveXpConfig = [];
    public int preferecesItem;
    public string? prefab;
    public string? headIcon;
    public string nameIcon = "";
    public int decEnergyCount;
    public int[] countDownConfig = [];
    public int[] addHeartConfig = [];
    public int[] addEnergyConfig = [];
    public int[] addCoinConfig = [];
    [Column(Separator = '|')] public string[] InDoorTextConfig = [];
    [Column(Separator = '|')] public string[] OutDoorTextSuccessConfig = [];
    [Column(Separator = '|')] public string[] OutDoorTextFailConfig = [];
    [Column("strollTime")] public float[] strollTimeConfig = [];
    public int maxLv;

    /// <summary>What customers add while the star is there: "energy" or "heart".</summary>
    public string? customerAdditionType;

    public int[] customerAdditionValueConfig = [];
    [Column("starFanCount")] public int[] starFanCountConfig = [];

    private MarketGoodConf? _getPreferecesItem;

    /// <summary>The level of the player's friendship with the star.</summary>
    public int level => MarketStarNpcManager.Instance == null ? 0 : MarketStarNpcManager.getNpcLevel(id);

    public bool free => unlockNeedItemValue.count == 0;

    public ItemCount unlockNeedItemValue => new(unlockNeedItemConfig);

    public ItemCount upgradeNeedItemValue => new(getValueBuyLevel(upgradeNeedItemConfig));

    public int upgradeGiveXpValue => getValueBuyLevel(upgradeGiveXpConfig);

    public int upgradeNeedXpValue => getValueBuyLevel(upgradeNeedXpConfig);

    public int countDownValue => getValueBuyLevel(countDownConfig);

    public int addHeartValue => getValueBuyLevel(addHeartConfig);

    public int addHeartValueNext => getValueBuyLevel(addHeartConfig, next: true);

    public int addEnergyValue => getValueBuyLevel(addEnergyConfig);

    public int addCoinValue => getValueBuyLevel(addCoinConfig);

    public int addCoinValueNext => getValueBuyLevel(addCoinConfig, next: true);

    public int customerAdditionValue => getValueBuyLevel(customerAdditionValueConfig);

    public int starFanCount => getValueBuyLevel(starFanCountConfig);

    public int starFanCountNext => getValueBuyLevel(starFanCountConfig, next: true);

    public float strollTime => getValueBuyLevel(strollTimeConfig);

    public int unlockNeedPriseLevel => XMLNode.ToInt(unlockConditionConfig[0]);

    public bool isUnlockConditionAchieved => SuperMarketMgr.Instance.curPriseLevel >= unlockNeedPriseLevel;

    public string InDoorText => AnyOf(InDoorTextConfig);

    public string OutDoorTextSuccess => AnyOf(OutDoorTextSuccessConfig);

    public string OutDoorTextFail => AnyOf(OutDoorTextFailConfig);

    public MarketGoodConf? preferecesItemGood => _getPreferecesItem ??= MarketConfManager.instance!.GetGoodDataById(preferecesItem);

    public static MarketStarNpcConf Load(XMLNode node)
    {
        var star = node.Row<MarketStarNpcConf>();
        (star.name, star.nameIcon) = (Translated(star.name), Translated(star.nameIcon));
        return star;
    }

    public T getValueBuyLevel<T>(T[] list, bool next = false) => list[Math.Min(level + (next ? 1 : 0), list.Length - 1)];

    private static string Translated(string? key) => key is null || LanguageConfManager.Instance == null ? key ?? "" : GameText.Of(key);

    private static string AnyOf(string[] keys) => GameText.Of(keys[Rng.Range(0, keys.Length)]);
}
