namespace Shopvane;

/// <summary>Gives its window a tune of its own, as long as it is open. If the next window has the same tune, it just goes on.</summary>
public sealed class DialogMusic : Component
{
    private static readonly PerRun<List<DialogMusic>> open = new(static () => []);

    public string cue = "";

    public override void Start()
    {
        open.Value.Add(this);
        GameSounds.Loop(ProtoSoundGroup.music, cue);
    }

    public override void OnDestroy()
    {
        open.Value.Remove(this);
        if (open.Value is [.., var last])
            GameSounds.Loop(ProtoSoundGroup.music, last.cue);
        else
            GameSounds.ChangePlace();
    }
}
