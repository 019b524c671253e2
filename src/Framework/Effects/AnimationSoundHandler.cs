namespace Shopvane;

/// <summary>Lets animation clips play sounds.</summary>
public sealed class AnimationSoundHandler : Component
{
    [Callable]
    public static void playSound(string soundId) => WQEngineNotifications.RaiseSound(soundId);
}
