namespace Shopvane;

/// <summary>What daily work there is, and its chests, both in the order of the file.</summary>
public sealed class EverydayWorkConfigManager
{
    private const string EverydayWorkConfigPath = "config/quests/EverydayWorkConfig";

    private static readonly PerRun<EverydayWorkConfigManager> Made = new(() => new EverydayWorkConfigManager());

    private EverydayWorkConfigManager()
    {
        if (Assets.Load<TextAsset>(EverydayWorkConfigPath) is not { } file)
            return;
        var table = new XmlTable(file);
        workConfig = [.. table.Rows<EverydayWorkItem>("EverydayWorkList>0>EverydayWork")];
        workReward = [.. table.Rows<EverydayWorkReward>("EverydayWorkList>0>EverydayWorkReward")];
        workRewardMaxPoint = workReward.Select(static reward => reward.needPoint).DefaultIfEmpty().Max();
    }

    public static EverydayWorkConfigManager instance => Made.Value;

    public IReadOnlyList<EverydayWorkItem> workConfig { get; } = [];

    public IReadOnlyList<EverydayWorkReward> workReward { get; } = [];

    /// <summary>The points that open the last chest.</summary>
    public int workRewardMaxPoint { get; }
}
