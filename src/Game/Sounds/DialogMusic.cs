namespace Shopvane;

/// <summary>Its window has a tune of its own, as long as it is open.</summary>
public sealed class DialogMusic : Component
{
    public string cue = "";

    public override void Start() => GameSounds.Loop(ProtoSoundGroup.music, cue);

    public override void OnDestroy() => GameSounds.ChangePlace();
}
