namespace Shopvane;

/// <summary>What scripted scenes do with the player's view.</summary>
public static class GameActionUtils
{
    public static SceneObject? FindObjectByName(string gameObjectName) => SceneObject.FindActive(gameObjectName);

    /// <summary>Moves the view while the player's touches wait.</summary>
    public static void PanCameraUninterrupted(Vector3 position, float distance = 0f, Action? callback = null)
    {
        if (Camera.Main == null)
        {
            callback?.Invoke();
            return;
        }
        var touch = WQTouchManager.Instance;
        if (touch != null)
            touch.ProcessInput = false;
        WQRtsCameraController.FocusCameraAt(position, distance, () =>
        {
            if (touch != null)
                touch.ProcessInput = true;
            callback?.Invoke();
        }, 1f);
    }
}
