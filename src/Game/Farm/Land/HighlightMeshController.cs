namespace Shopvane;

/// <summary>Lights up the plot that the player looks at, in a slow pulse.</summary>
public sealed class HighlightMeshController : LandExpansionEffect
{
    /// <summary>The light's opacity at its brightest, which lets the ground show through.</summary>
    private const float Strength = 0.4f;

    /// <summary>How much the light falls, or rises again, in a second.</summary>
    public float FadePerSecond = 0.5f;

    /// <summary>Seconds for which the light falls, and then rises.</summary>
    public float PulseInterval = 1.6f;

    /// <summary>The frame around the plot, when a single one is lit up.</summary>
    public SceneObject? edge;

    private readonly List<string> _lastHighlight = [];
    private float _fade, time;

    public override void Awake()
    {
        _clearColor = 0;
        WQGameNotifications.LandExpansionHighlight += LandExpansionHighlightCallback;
        LandExpansionHighlightCallback(null);
    }

    public override void OnDestroy() => WQGameNotifications.LandExpansionHighlight -= LandExpansionHighlightCallback;

    public override void LateUpdate()
    {
        if (_lastHighlight.Count == 0 || Get<MeshRenderer>() is not { } light)
            return;
        DoUpdate();
        time += Clock.Delta;
        var isFalling = (int)(time / PulseInterval) % 2 == 0;
        _fade = Math.Clamp(_fade - Clock.Delta * (isFalling ? FadePerSecond : -FadePerSecond), 0f, 1f);
        light.color = light.color with { A = _fade * Strength };
    }

    /// <param name="ids">The plots to light up, or null for none.</param>
    public void LandExpansionHighlightCallback(HashSet<string>? ids)
    {
        if (ids is not null && _mesh.vertices.Length == 0)
            Setup();
        foreach (var id in _lastHighlight)
            PaintVerts(id, 0);
        _lastHighlight.Clear();
        _lastHighlight.AddRange(ids ?? []);
        foreach (var id in _lastHighlight)
            PaintVerts(id, 255);
        (_fade, time) = (1f, 0f);
        if (Get<MeshRenderer>() is { } light)
            light.Enabled = _lastHighlight.Count > 0;
        var plot = _lastHighlight.Count == 1 ? LandExpansionManager.Instance?.GetLandExpansion(_lastHighlight[0]) : null;
        edge.Show(plot != null);
        if (plot != null && edge != null)
            edge.Position = plot.position;
    }
}
