namespace Shopvane;

/// <summary>Light on the plot that the player looks at; it breathes slowly.</summary>
public sealed class HighlightMeshController : LandExpansionEffect
{
    /// <summary>How fast the light falls, and rises again.</summary>
    public float FadePerSecond = 0.5f;

    /// <summary>From one turn to the next, in seconds.</summary>
    public float PulseInterval = 1.6f;

    /// <summary>At its brightest: the ground shows through.</summary>
    public float Strength = 0.4f;

    /// <summary>A frame around a single plot.</summary>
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

    /// <param name="ids">Null ends it.</param>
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
