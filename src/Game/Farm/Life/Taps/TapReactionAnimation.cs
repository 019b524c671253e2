namespace Shopvane;

/// <summary>A tapped thing plays a clip of its own, with sparks and a sound, and goes on with what it did.</summary>
public class TapReactionAnimation : TapReactionBehaviour
{
    private const string Truck = "kache";

    public Clip? defaultAnimation;
    public Animation[] animComponents = [];
    public ParticleSystem[] particleSystems = [];
    public string soundEffectID = "";

    public override bool existsEffect() => animComponents.Length > 0;

    /// <summary>Does nothing on the farm's truck while it is under way.</summary>
    public override bool PlayEffect()
    {
        if (!Owner.ActiveInHierarchy || Owner.Name == Truck && MoveTruckIns.GetInstance().Alive()?.truckstate != MoveTruckIns.TruckState.HasArrived)
            return true;
        foreach (var player in animComponents)
            if (player != null && player.Owner.Active && defaultAnimation.Alive() is { Name: var name } && player[name] is { IsPlaying: false })
                Play(player, name);
        foreach (var sparks in particleSystems)
            sparks.Play();
        if (soundEffectID.Length > 0)
            WQEngineNotifications.RaiseSound(soundEffectID);
        return true;
    }

    private static void Play(Animation player, string name)
    {
        var before = player.States.FirstOrDefault(static state => state.IsPlaying)?.Name;
        player.CrossFade(name);
        if (before is not null)
            player.CrossFadeQueued(before);
    }
}
