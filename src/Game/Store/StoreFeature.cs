namespace Shopvane;

/// <summary>What is paid for, and with what.</summary>
public sealed class StoreFeature : Feature
{
    public override void AddManagers(SceneObject managers) => managers.Add<PocketMoney>();
}
