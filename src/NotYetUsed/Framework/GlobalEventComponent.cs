namespace Shopvane;

/// <summary>Named events of the whole scene. There is only one: a second one is destroyed at once.</summary>
public sealed class GlobalEventComponent : EventComponent
{
    public static GlobalEventComponent? Instance { get; private set; }

    public override void Awake()
    {
        base.Awake();
        if (Instance != null)
            DestroyNow(Owner);
        else
            Instance = this;
    }
}
