namespace Shopvane;

/// <summary>A short look at the horizon: the camera tilts up and widens its view, comes back, and switches this off.</summary>
public class WQCameraBeautyMode : Component
{
    public float _tweenSeconds = 2f;
    public float _targetRotateX = 14f;
    public float _targetFieldOfView = 50f;

    private float _startRotateX, _startFieldOfView, _elapsedTime;
    private bool _tweeningIn = true;

    public static event Action? OnFinishBeautyMode;

    public static void RaiseFinishBeautyMode() => OnFinishBeautyMode?.Invoke();

    public override void OnEnable()
    {
        if (Camera.Main is not { } camera)
            return;
        (_tweeningIn, _elapsedTime) = (true, 0f);
        (_startRotateX, _startFieldOfView) = (camera.Owner.Euler.X, camera.fieldOfView);
    }

    public override void Update()
    {
        if (Camera.Main is not { } camera)
            return;
        _elapsedTime += Clock.Delta;
        var share = Maths.Clamp01(_elapsedTime / _tweenSeconds);
        if (!_tweeningIn)
            share = 1f - share;
        var way = (_targetRotateX - _startRotateX + 540f) % 360f - 180f;
        camera.Owner.Euler = camera.Owner.Euler with { X = _startRotateX + way * share };
        camera.fieldOfView = Maths.Lerp(_startFieldOfView, _targetFieldOfView, share);
        if (_elapsedTime <= _tweenSeconds)
            return;
        if (_tweeningIn)
        {
            (_tweeningIn, _elapsedTime) = (false, 0f);
            return;
        }
        Enabled = false;
        RaiseFinishBeautyMode();
    }
}
