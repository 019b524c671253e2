namespace Shopvane;

/// <summary>Stands on a dialog whose openings the publisher counts.</summary>
public sealed class LogPage : Component
{
    /// <summary>The publisher's number for it.</summary>
    public int pageId;

    public override void OnEnable() => LogPageManager.Instance.Add(pageId);

    public override void OnDisable() => LogPageManager.Instance.Remove(pageId);
}
