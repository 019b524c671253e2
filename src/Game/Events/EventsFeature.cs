namespace Shopvane;

/// <summary>What timed events and news add.</summary>
public sealed class EventsFeature : Feature
{
    public override void AddManagers(SceneObject managers) => managers.Add<WQEventManager>();

    public override void AddFunctions()
    {
        WQEventManager.RegisterFunctions();
        EventMerchantComponent.RegisterFunctions();
    }
}
