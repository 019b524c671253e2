namespace Shopvane;

/// <summary>
/// On windows around a place to explore: moves the place out of the farm into a landscape of its own that hides everything else, and back when the window
/// closes.
/// </summary>
public class OwnLand : Component
{
    private const float FadeSeconds = 0.35f;

    /// <summary>The landscape, with the camera that shows it.</summary>
    public SceneObject template;

    private SceneObject? place, land;
    private Layer home;

    /// <param name="site">The place, along with everybody who is there.</param>
    /// <param name="picture">The landscape around the place.</param>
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

    /// <summary>Puts the place back on the farm before anybody there goes home.</summary>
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
