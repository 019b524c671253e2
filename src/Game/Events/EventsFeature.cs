namespace Shopvane;

/// <summary>What timed events and news add.</summary>
public sealed class EventsFeature : Feature
{
    public override void AddManagers(SceneObject managers)
    {
        managers.Add<WQEventManager>();
        managers.Add<EventMerchantComponent>();
    }

    public override void AddFunctions()
    {
        WQEventManager.RegisterFunctions();
        EventMerchantComponent.RegisterFunctions();
    }
}
