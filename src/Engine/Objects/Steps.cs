namespace Shopvane.Engine;

/// <summary>The steps that a component class can override, by their method names.</summary>
[Flags]
internal enum Steps
{
    None = 0,
    Attached = 1 << 0,
    Awake = 1 << 1,
    OnEnable = 1 << 2,
    Start = 1 << 3,
    FixedUpdate = 1 << 4,
    Update = 1 << 5,
    LateUpdate = 1 << 6,
    OnDisable = 1 << 7,
    OnDestroy = 1 << 8,
    OnApplicationPause = 1 << 9,
    OnApplicationFocus = 1 << 10,
    OnApplicationQuit = 1 << 11,
    OnGui = 1 << 12,
    OnTriggerEnter = 1 << 13,
    OnTriggerExit = 1 << 14,
}
