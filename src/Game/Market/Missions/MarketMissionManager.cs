namespace Shopvane;

/// <summary>The supermarket's missions. Whatever happens in the market tells it by the mission's id; ids without a mission are passed over.</summary>
public class MarketMissionManager : Component
{
    public static MarketMissionManager? Instance { get; private set; }

    public TextAsset? Asset_MarketMisssion;

    public readonly List<MarketMission> marketMisssionList = [];

    /// <summary>The sales missions of the kinds of goods 1 to 5.</summary>
    private static readonly MarketMissionId[] missionIndex =
        [MarketMissionId.Drinks, MarketMissionId.FrozenFood, MarketMissionId.Snacks, MarketMissionId.HouseholdGoods, MarketMissionId.Fruit];

    public override void Awake()
    {
        Instance = this;
        if (Asset_MarketMisssion != null)
            marketMisssionList.AddRange(new XmlTable(Asset_MarketMisssion.Text, Asset_MarketMisssion.AssetPath).Select("missionDatas>0>missionData").Select(MarketMission.Load));
    }

    public MarketMission? GetMissionById(int id) => marketMisssionList.Find(m => m.id == id);

    /// <summary>Something has happened that a mission counts.</summary>
    public static void Count(MarketMissionId id, int amount = 1) => Instance?.OnMissionProcessChanged((int)id, amount);

    public void OnMissionProcessChanged(int id, int num)
    {
        if (GetMissionById(id) is { } mission)
            mission.missonCompleteNum += num;
    }

    public void OnMissionSellGoods(int goodkind, int num)
    {
        if (goodkind >= 1 && goodkind <= missionIndex.Length)
            Count(missionIndex[goodkind - 1], num);
    }

    /// <summary>The kind of goods whose sales a mission counts, or 0.</summary>
    public static int KindOf(MarketMissionId id) => Array.IndexOf(missionIndex, id) + 1;

    public void OnMissionPriseChange(int id, int level) => SetProgress(id, level);

    public void OnMissionSkillLevelUp(int id, int level) => SetProgress(id, level);

    private void SetProgress(int id, int value)
    {
        if (GetMissionById(id) is { } mission)
            mission.missonCompleteNum = value;
    }
}
