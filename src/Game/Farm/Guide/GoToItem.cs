namespace Shopvane;

/// <summary>A button beside something that is missing: it leads to what brings it forth, or to the guide while there is none.</summary>
public class GoToItem : Component
{
    private string param = "";

    public void Setup(string itemId) => param = itemId;

    [Callable]
    public void OnGoButtonClick()
    {
        WQUIManager.Instance?.CloseAllDialogs(true);
        if (TuJianItem.Find(param)?.FindInWorld() is { } place)
            LeadTo(place);
        else
            TuJianDialog.Open(param);
    }

    /// <summary>Shows the place, with an arrow over it until the player touches something.</summary>
    public static void LeadTo(SceneObject place)
    {
        WQRtsCameraController.FocusCameraAt(place.Position, null);
        Routines.Run(place, PointUntilTouched(place));
    }

    private static IEnumerator PointUntilTouched(SceneObject place)
    {
        BouncyArrow.AttachArrow(place, ArrowDirection.Down, 0f, 0f);
        yield return Wait.Until(static () => !Pointer.IsDown);
        yield return Wait.Until(static () => Pointer.IsDown);
        BouncyArrow.DetachArrow(place);
    }
}
