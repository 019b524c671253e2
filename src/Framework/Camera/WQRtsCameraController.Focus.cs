namespace Shopvane;

/// <summary>Moves the camera to what is to be shown, and measures its distance from the ground.</summary>
public partial class WQRtsCameraController
{
    private const float FocusSeconds = 0.5f;

    /// <summary>Whether the camera is still moving to something that is to be shown.</summary>
    public static bool IsOnItsWay => OfMainCamera is { focusTweener.Active: true };

    private float NormalizedDistance => Maths.InverseLerp(minPerspectiveDistance, maxPerspectiveDistance, GetPerspectiveDistance());

    private static Vector2 Middle => new(Screen.Width / 2, Screen.Height / 2);

    /// <summary>The camera's distance from the ground: 0 at the nearest view, 1 at the farthest.</summary>
    public static float GetNormalizedDistance() => OfMainCamera is { } camera ? camera.NormalizedDistance : 0f;

    public static float GetNonNormalizedDistance(float normalizedDistance) =>
        OfMainCamera is { } camera ? Maths.Lerp(camera.minPerspectiveDistance, camera.maxPerspectiveDistance, normalizedDistance) : 0f;

    /// <summary>Shows the first object in the world that belongs to a design record; false when there is none.</summary>
    public static bool FocusAtEntity(string protoId, float distance, float speedMultiplier)
    {
        if (string.IsNullOrEmpty(protoId)
            || WQEntitiesManager.GetWorldEntitiesByProtoId(protoId).FirstOrDefault() is not { } entity
            || OfMainCamera is not { } camera)
            return false;
        camera.FocusAtLocation(entity.Position, distance, speedMultiplier, interruptCurrentTween: true, null, clamped: false);
        return true;
    }

    public static void FocusCameraAt(Vector3 position, Action? callback) => FocusCameraAt(position, 0f, callback, 1f);

    public static void FocusCameraAt(Vector3 position, float distance, Action? callback, float speedMultiplier) =>
        OfMainCamera?.FocusAtLocation(position, distance, speedMultiplier, interruptCurrentTween: true, callback, clamped: false);

    public void FocusAtLocation(Vector3 position, float distance, Action? callback, float speedMultiplier) =>
        FocusAtLocation(position, distance, speedMultiplier, interruptCurrentTween: true, callback, clamped: false);

    public void FocusAtClampedLocation(Vector3 position, float distance) =>
        FocusAtLocation(position, distance, 1f, interruptCurrentTween: true, null, clamped: true);

    /// <summary>Brings a place to the middle of the screen.</summary>
    /// <param name="position">The place in the world.</param>
    /// <param name="distance">The camera's distance from the ground afterwards; 0 keeps the current one.</param>
    /// <param name="speedMultiplier">At 2, the move takes half the time.</param>
    /// <param name="interruptCurrentTween">Whether to replace a move that somebody waits for. If not, the old one goes on, and the new one is dropped.</param>
    /// <param name="callback">Called once: on arrival, when the player takes over, or when another move replaces this one.</param>
    /// <param name="clamped">Whether the camera stays within the world.</param>
    public void FocusAtLocation(Vector3 position, float distance, float speedMultiplier, bool interruptCurrentTween, Action? callback, bool clamped)
    {
        if (_cameraBeautyMode.Alive() is { Enabled: true } horizon)
        {
            horizon.ComeBack(() => Focus(position, distance, speedMultiplier, interruptCurrentTween, callback, clamped));
            return;
        }
        Focus(position, distance, speedMultiplier, interruptCurrentTween, callback, clamped);
    }

    /// <summary>Ends a move where the camera is.</summary>
    public void Stop() => focusTweener.End();

    /// <summary>Jumps back to where the camera was at the start, unless it is on its way to something.</summary>
    public void ShowStart()
    {
        if (focusTweener.Active)
            return;
        focusTweener.KillZoom();
        glide = Vector3.Zero;
        Owner.Position = start;
    }

    /// <summary>Moves back to the view before the last move.</summary>
    public void RestorePreFocus() => FocusAtLocation(_preFocusPos, _preFocusZoom, _preFocusSpeed, interruptCurrentTween: true, null, clamped: false);

    /// <summary>The point of the ground under a position on the screen, given in pixels from the screen's middle.</summary>
    public static Vector3 GetCameraFocus(Vector3 offset) =>
        WQTouchManager.GroundPositionFromScreenAndYOffGround(Middle + new Vector2(offset.X, offset.Y), 0f);

    public float GetPerspectiveDistance() => Owner.Position.Y * angularScale;

    /// <summary>How near a distance is: 1 at the nearest view, 0 at the farthest.</summary>
    public float GetScalar(float distance) => 1f - (distance - minPerspectiveDistance) / (maxPerspectiveDistance - minPerspectiveDistance);

    private void Focus(Vector3 position, float distance, float speedMultiplier, bool interruptCurrentTween, Action? callback, bool clamped)
    {
        if (focusTweener.Active)
        {
            if (!interruptCurrentTween)
                return;
            Stop();
        }
        var ground = WQTouchManager.GroundPositionFromScreenAndYOffGround(Middle, position.Y);
        var target = Owner.Position + position - ground;
        (_preFocusPos, _preFocusZoom, _preFocusSpeed) = (ground, GetPerspectiveDistance(), speedMultiplier);
        if (distance > 0f && !view.orthographic)
        {
            var nearest = closeUpDistance > 0f ? closeUpDistance : minPerspectiveDistance;
            target += Owner.Forward * (GetPerspectiveDistance() - Maths.Clamp(distance, nearest, maxPerspectiveDistance));
        }
        focusTweener.Setup(Owner, target, FocusSeconds / speedMultiplier, callback);
        focusTweener.Clamped = clamped;
    }
}
