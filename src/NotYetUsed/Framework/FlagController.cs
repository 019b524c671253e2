namespace Shopvane;

/// <summary>Lets a flag wave. Each starts at another point of its clip, so that several don't move in step.</summary>
public class FlagController : Component
{
    private const string Waving = "idle_01";

    public float flagSpeed = 1f;

    public override void Start()
    {
        if (Get<Animation>()?[Waving] is not { } state)
            return;
        state.NormalizedTime = Rng.Range(0f, 1f);
        state.Speed = flagSpeed;
        Get<Animation>()!.Play(Waving);
    }
}
