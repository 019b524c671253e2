namespace Shopvane;

/// <summary>Lets clips sound.</summary>
public sealed class AnimationSoundHandler : Component
{
    [Callable]
    public static void playSound(string soundId) => WQEngineNotifications.RaiseSound(soundId);
}
