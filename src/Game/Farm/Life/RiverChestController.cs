namespace Shopvane;

/// <summary>Something that floats on the water: it dives and comes up again with a splash, and fades as it sinks.</summary>
public sealed class RiverChestController : Component
{
    /// <summary>The first part of a dive, or of the way up, in which it can splash.</summary>
    private const float SplashShare = 0.2f;

    public ParticleSystem splashDive, splashRise, ripplesIdle;

    public Renderer chest;

    /// <summary>The depth at which nothing of it can be seen any more.</summary>
    public float minDepth = -255f;

    private readonly Material chestMaterial = new();
    private string currentAnim = "RiverChest_Idle";

    public override void Awake() => chest.material = chestMaterial;

    public override void Update()
    {
        var player = Get<Animation>()!;
        if (player.Leading is { IsPlaying: true } state)
            currentAnim = state.Name;
        var splash = currentAnim switch
        {
            "RiverChest_Dive" => splashDive,
            "RiverChest_Rise" => splashRise,
            _ => null,
        };
        chestMaterial.SetColor("_Tint", Color.White.WithAlpha(splash is null ? 1f : 1f - Maths.Clamp01(Owner.Position.Y / minDepth)));
        if (splash is null)
        {
            if (!ripplesIdle.IsPlaying)
                ripplesIdle.Play();
            return;
        }
        ripplesIdle.Stop();
        if (!splash.IsPlaying && player[currentAnim]!.NormalizedTime <= SplashShare)
            splash.Play();
    }
}
