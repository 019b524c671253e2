namespace Shopvane;

/// <summary>Lets an object fade out and in again.</summary>
public class GeoFader : Component
{
    public SceneObject? geoToFade;

    public float fadeTimeInSec = 1f;

    private List<Renderer> looks = [];
    private float passed = 1f;

    /// <summary>Whether the object should fade out.</summary>
    [Runtime] public bool isFaded { get; set; }

    public float FadeAlpha { get; private set; } = 1f;

    public override void Start() => looks = geoToFade.Alive()?.GetAllInChildren<Renderer>(includeInactive: true) ?? [];

    public override void Update()
    {
        var goal = isFaded ? 0f : 1f;
        if (geoToFade == null || FadeAlpha == goal)
            return;
        // If the direction changes halfway, the fade continues from there.
        passed = Math.Clamp(passed + (isFaded ? -Clock.Delta : Clock.Delta) / fadeTimeInSec, 0f, 1f);
        FadeAlpha = passed * passed * (3f - 2f * passed);
        foreach (var look in looks)
            if (look != null)
                look.color = look.color with { A = FadeAlpha };
        geoToFade.Active = FadeAlpha > 0f;
    }
}
