namespace Shopvane;

/// <summary>An entry that leads to something on the farm: the view goes there, also from the market, and touches it.</summary>
public class FarmPlace(int order, string name, string sign, string text, string thing) : HudEntry(HudGroup.Places, order, name, sign, text)
{
    /// <summary>Nobody wants to watch the way there.</summary>
    private const float Haste = 3f;

    /// <summary>Why nothing is to be had there now; null when there is.</summary>
    public Func<string?>? Closed { get; init; }

    /// <summary>Nobody travels to a closed door: he reads when it opens where he is.</summary>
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
        // Signs and windows may bear the same name.
        if (SceneObject.FindAllActive(thing).FirstOrDefault(static found => found.Layer == "Entities") is { } place)
            WQRtsCameraController.FocusCameraAt(place.Position, 0f, () => Arrive(place), Haste);
    }

    /// <summary>Whoever was quicker and has touched it himself finds no second window.</summary>
    private static void Arrive(SceneObject place)
    {
        if (WQUIManager.Instance?.HasOpenWindow != true)
            place.Alive()?.GetInParents<WQTouchDelegate>()?.OnTouch(new WQTapEvent(null));
    }
}
