namespace Shopvane;

/// <summary>Darkens the edges of the picture while its object exists.</summary>
public class WQVignette : Component
{
    public SceneObject? VignettePrefab;
    public Vector2 Offset;
    public float Intensity = 1f;

    private SceneObject? _vignette;

    public override void Start()
    {
        if (VignettePrefab == null)
            return;
        _vignette = Make(VignettePrefab, Owner);
        _vignette.Get<Animation>()?.Play("Vignette_In");
    }

    /// <summary>The vignette is destroyed with its object, so a copy of it fades out instead.</summary>
    public override void OnDestroy()
    {
        if (_vignette == null || App.IsQuitting || VignettePrefab == null)
            return;
        var last = Make(VignettePrefab, Owner.Parent);
        var player = last.Get<Animation>();
        player?.Play("Vignette_Out");
        Destroy(last, player?["Vignette_Out"]?.Length ?? 0f);
    }

    private SceneObject Make(SceneObject template, SceneObject? parent)
    {
        var made = Instantiate(template, parent);
        foreach (var renderer in made.GetAllInChildren<Renderer>())
        {
            renderer.material = renderer.material.Alive() is { } own ? new Material(own) : new Material();
            renderer.material.Offset = Offset;
            renderer.material.SetFloat("_Fade", Intensity);
        }
        return made;
    }
}
