namespace Shopvane;

/// <summary>All is dark but the place that a lesson speaks of.</summary>
public class Spotlight : Component
{
    private const float CloseSeconds = 0.4f;
    private const float OpenSeconds = 0.25f;

    /// <summary>The scale of the light before it closes in.</summary>
    private const float WideOpen = 6f;

    public Panel shade;

    private SceneObject? target;

    public static Spotlight? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public static void Show(SceneObject? place)
    {
        if (Instance == null || place == null)
            return;
        Instance.target = place;
        Instance.Owner.Active = true;
        Instance.Owner.LocalScale = new Vector3(WideOpen);
        Instance.shade.alpha = 0f;
        Tween.Scale(Instance.Owner, Vector3.One, CloseSeconds).InRealTime();
        Tween.Alpha(Instance.shade, 1f, CloseSeconds).InRealTime();
    }

    public static void Hide()
    {
        if (Instance is not { Owner.Active: true } light)
            return;
        light.target = null;
        Tween.Alpha(light.shade, 0f, OpenSeconds).InRealTime().Then(() =>
        {
            if (light.target == null)
                light.Owner.Active = false;
        });
    }

    /// <summary>Keeps the light on its place when the view moves. While a window covers the place, nothing is dark.</summary>
    public override void LateUpdate()
    {
        if (target == null)
            return;
        var isSeen = !BouncyArrow.IsBehindWindow(target);
        foreach (var part in Owner.Children)
            part.Active = isSeen;
        var place = Fold.WayTo(target);
        var middle = place.Get<Collider>().Alive()?.WorldBounds.Center ?? place.Position;
        Owner.Position = LessonOverlay.PlaceOf(middle, place.Layer);
    }
}
