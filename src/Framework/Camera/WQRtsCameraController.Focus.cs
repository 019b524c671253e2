namespace Shopvane;

/// <summary>Showing things, and how far away the ground is.</summary>
public partial class WQRtsCameraController
{
    private const float FocusSeconds = 0.5f;

    /// <summary>A move to something that is to be shown isn't over yet.</summary>
    public static bool IsOnItsWay => OfMainCamera is { focusTweener.Active: true };

    private float NormalizedDistance => Maths.InverseLerp(minPerspectiveDistance, maxPerspectiveDistance, GetPerspectiveDistance());

    /// <summary>0 at the nearest, 1 at the farthest view.</summary>
    public static float GetNormalizedDistance() => OfMainCamera is { } camera ? camera.NormalizedDistance : 0f;

    public static float GetNonNormalizedDistance(float normalizedDistance) =>
        OfMainCamera is { } camera ? Maths.Lerp(camera.minPerspectiveDistance, camera.maxPerspectiveDistance, normalizedDistance) : 0f;

    /// <summary>Shows the first object of a design record; false when none stands in the world.</summary>
    public static bool FocusAtEntity(string protoId, float distance, float speedMultiplier)
    {
        if (string.IsNullOrEmpty(protoId)
            || WQEntitiesManager.GetWorldEntitiesByProtoId(protoId).FirstOrDefault() is not { } entity
            || OfMainCamera is not { } camera)
            return false;
        camera.FocusAtLocation(entity.Position, distance, speedMultiplier, true, null, false);
        return true;
    }

    public static void FocusCameraAt(Vector3 position, Action? callback) => FocusCameraAt(position, 0f, callback, 1f);

    public static void FocusCameraAt(Vector3 position, float distance, Action? callback, float speedMultiplier) =>
        OfMainCamera?.FocusAtLocation(position, distance, speedMultiplier, true, callback, false);

    public void FocusAtLocation(Vector3 position, float distance, Action? callback, float speedMultiplier) =>
        FocusAtLocation(position, distance, speedMultiplier, true, callback, false);

    public void FocusAtClampedLocation(Vector3 position, float distance) => FocusAtLocation(position, distance, 1f, true, null, true);

    /// <summary>Brings a place to the middle of the screen.</summary>
    /// <param name="position">In the world.</param>
    /// <param name="distance">Of the camera from the ground; 0 keeps the present one.</param>
    /// <param name="speedMultiplier">2 takes half the time.</param>
    /// <param name="interruptCurrentTween">Without it, a move that somebody waits for goes on and this one is dropped.</param>
    /// <param name="callback">Called once: on arrival, when the player takes over, or when another move replaces this one.</param>
    /// <param name="clamped">Stays within the world.</param>
    public void FocusAtLocation(Vector3 position, float distance, float speedMultiplier, bool interruptCurrentTween, Action? callback, bool clamped)
    {
        if (_cameraBeautyMode.Alive() is { Enabled: true } horizon)
        {
            horizon.ComeBack(() => Focus(position, distance, speedMultiplier, interruptCurrentTween, callback, clamped));
            return;
        }
        Focus(position, distance, speedMultiplier, interruptCurrentTween, callback, clamped);
    }

    private void Focus(Vector3 position, float distance, float speedMultiplier, bool interruptCurrentTween, Action? callback, bool clamped)
    {
        if (focusTweener.Active)
        {
            if (!interruptCurrentTween)
                return;
            focusTweener.Kill();
            focusTweener.KillZoom();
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

    /// <summary>At once back to where the game began, unless somebody shows something else.</summary>
    public void ShowStart()
    {
        if (focusTweener.Active)
            return;
        focusTweener.KillZoom();
        _dragVelocity = Vector3.Zero;
        Owner.Position = start;
    }

    /// <summary>Back to the view before the last move.</summary>
    public void RestorePreFocus() => FocusAtLocation(_preFocusPos, _preFocusZoom, _preFocusSpeed, true, null, false);

    /// <summary>The ground under a point of the screen, given from its middle in pixels.</summary>
    public static Vector3 GetCameraFocus(Vector3 offset) =>
        WQTouchManager.GroundPositionFromScreenAndYOffGround(Middle + new Vector2(offset.X, offset.Y), 0f);

    public float GetPerspectiveDistance() => Owner.Position.Y * angularScale;

    /// <summary>1 at the nearest, 0 at the farthest view.</summary>
    public float GetScalar(float distance) => 1f - (distance - minPerspectiveDistance) / (maxPerspectiveDistance - minPerspectiveDistance);

    private static Vector2 Middle => new(Screen.Width / 2, Screen.Height / 2);
}
