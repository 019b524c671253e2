namespace Shopvane;

/// <summary>Counts for the publisher how often its dialog is opened.</summary>
public sealed class LogPage : Component
{
    /// <summary>The publisher's number for this dialog.</summary>
    public int pageId;

    public override void OnEnable() => LogPageManager.Instance.Add(pageId);

    public override void OnDisable() => LogPageManager.Instance.Remove(pageId);
}
