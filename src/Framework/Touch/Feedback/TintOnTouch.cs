namespace Shopvane;

/// <summary>Lights an object up while it is marked.</summary>
public class TintOnTouch : Component
{
    private static readonly Color Hovered = new(0.12f, 0.11f, 0.07f);
    private static readonly Color Chosen = new(0.14f, 0.2f, 0.05f);

    private readonly List<(Renderer Renderer, Material? Before)> changed = [];

    public override void Awake()
    {
        var events = Owner.GetOrAdd<EventComponent>();
        events.AddListener(TouchEvent.TINT_BEGIN_EVENT, _ => Light(Hovered));
        events.AddListener(TouchEvent.TINT_END_EVENT, _ => Darken());
        events.AddListener(TouchEvent.HIGHLIGHT_BEGIN_EVENT, _ => Light(Chosen));
        events.AddListener(TouchEvent.HIGHLIGHT_END_EVENT, _ => Darken());
    }

    private void Light(Color color)
    {
        Darken();
        foreach (var renderer in Owner.GetAllInChildren<Renderer>())
        {
            if (renderer is ParticleSystem)
                continue;
            changed.Add((renderer, renderer.material));
            renderer.material = renderer.material.Alive() is { } own ? new Material(own) : new Material();
            renderer.material.SetColor("_HighlightColor", color);
        }
    }

    private void Darken()
    {
        foreach (var (renderer, before) in changed)
            renderer.material = before;
        changed.Clear();
    }
}
