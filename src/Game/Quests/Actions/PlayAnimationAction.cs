namespace Shopvane;

/// <summary>Tells when a scripted animation or introduction has ended.</summary>
public static class PlayAnimationAction
{
    public static event Action<string>? AnimationComplete;

    public static void RaiseAnimationCompleteEvent(string id) => AnimationComplete?.Invoke(id);
}
