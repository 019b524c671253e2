namespace Shopvane;

/// <summary>A dialog that waits until no other is open.</summary>
public readonly record struct QueuedDialog(WQDialog? Template, Action<SceneObject>? Callback);
