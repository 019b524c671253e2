namespace Shopvane;

/// <summary>An entry that leads to something on the farm: the view goes there, also from the market, and the thing is tapped.</summary>
public class FarmPlace(int order, string name, string sign, string text, string thing) : HudEntry(HudGroup.Places, order, name, sign, text)
{
    /// <summary>Speeds up the camera, as nobody wants to watch the way there.</summary>
    private const float CameraSpeedUp = 3f;

    /// <summary>Returns why there is nothing to do there now, or null.</summary>
    public Func<string?>? Closed { get; init; }

    /// <summary>If the place is closed, the player is told at once when it opens, rather than taken there.</summary>
    public override SceneObject? Open()
    {
        if (Closed?.Invoke() is { } reason)
            ToasterHelper.ShowInfoToaster(reason);
        else
            OnTheFarm.Go(Touch);
        return null;
    }

    private void Touch()
    {
        // Signs and windows may have the same name.
        if (SceneObject.FindAllActive(thing).FirstOrDefault(static found => found.Layer == "Entities") is { } place)
            WQRtsCameraController.FocusCameraAt(place.Position, 0f, () => Arrive(place), CameraSpeedUp);
    }

    /// <summary>Taps the place, unless the player was quicker and has opened a window already.</summary>
    private static void Arrive(SceneObject place)
    {
        if (WQUIManager.Instance?.HasOpenWindow != true)
            place.Alive()?.GetInParents<WQTouchDelegate>()?.OnTouch(new WQTapEvent(null));
    }
}
