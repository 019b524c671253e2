namespace Shopvane;

/// <summary>
/// On windows around a place to explore: it steps out of the farm, into a landscape of its own that hides
/// all else, and goes back when the window closes.
/// </summary>
public class OwnLand : Component
{
    private const float FadeSeconds = 0.35f;

    /// <summary>A camera and the land before it.</summary>
    public SceneObject template;

    private SceneObject? place, land;
    private Layer home;

    /// <param name="site">With all who are there.</param>
    /// <param name="picture">What lies around it.</param>
    public void Show(SceneObject site, string picture)
    {
        if (Camera.Main is not { } farm)
            return;
        (place, home) = (site, site.Layer);
        land = Instantiate(template, farm.Owner);
        land.Get<Camera>()!.shade = farm.shade;
        land.GetInChildren<Prop>()!.Sprite = picture;
        UIHelper.MoveToLayer(site, land.Layer);
        Fade(0f, 1f);
    }

    /// <summary>Before anybody there goes home.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        Leave();
        Fade(1f, 0f)?.Then(() => Destroy(land));
    }

    public override void OnDestroy() => Leave();

    private void Leave()
    {
        if (place != null)
            UIHelper.MoveToLayer(place, home);
        place = null;
    }

    private Tween? Fade(float from, float to)
    {
        if (land.Alive()?.GetInChildren<Panel>() is not { } panel)
            return null;
        panel.alpha = from;
        return Tween.Alpha(panel, to, FadeSeconds);
    }
}
