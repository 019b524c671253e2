namespace Shopvane;

/// <summary>A short look at the horizon: the camera tilts up and widens its view, comes back, and the component disables itself.</summary>
public class WQCameraBeautyMode : Component
{
    public float _tweenSeconds = 2f;
    public float _targetRotateX = 14f;
    public float _targetFieldOfView = 50f;

    /// <summary>How many times faster the camera comes back when it is needed for something else.</summary>
    private const float Hurry = 4f;

    private float _startRotateX, _startFieldOfView, _elapsedTime, _speed = 1f;
    private bool _tweeningIn = true;

    public static event Action? OnFinishBeautyMode;

    public static void RaiseFinishBeautyMode() => OnFinishBeautyMode?.Invoke();

    public override void OnEnable()
    {
        if (Camera.Main is not { } camera)
            return;
        (_tweeningIn, _elapsedTime, _speed) = (true, 0f, 1f);
        (_startRotateX, _startFieldOfView) = (camera.Owner.Euler.X, camera.fieldOfView);
    }

    public override void Update()
    {
        if (Camera.Main == null)
            return;
        _elapsedTime += Clock.Delta * _speed;
        var share = Maths.Clamp01(_elapsedTime / _tweenSeconds);
        Tilt(_tweeningIn ? share : 1f - share);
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

    /// <summary>Ends the look at the horizon quickly, from where it is, because the camera has to show something else.</summary>
    /// <param name="reckon">Called while the camera stands as it will in the end, to calculate where it has to go.</param>
    public void ComeBack(Action reckon)
    {
        Tilt(0f);
        reckon();
        if (_tweeningIn)
            _elapsedTime = _tweenSeconds - Math.Min(_elapsedTime, _tweenSeconds);
        (_tweeningIn, _speed) = (false, Hurry);
        Tilt(1f - Maths.Clamp01(_elapsedTime / _tweenSeconds));
    }

    private void Tilt(float share)
    {
        if (Camera.Main is not { } camera)
            return;
        var way = (_targetRotateX - _startRotateX + 540f) % 360f - 180f;
        camera.Owner.Euler = camera.Owner.Euler with { X = _startRotateX + way * share };
        camera.fieldOfView = Maths.Lerp(_startFieldOfView, _targetFieldOfView, share);
    }
}
