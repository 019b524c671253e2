namespace Shopvane;

/// <summary>Moves the camera smoothly to something that is to be shown.</summary>
public class ZoomTweener
{
    private const float CloseEnough = 0.5f;

    /// <summary>The squared distance at which the caller is already told: the last steps are too slow to be seen.</summary>
    private const float NearlyThere = 100f;

    private Action? _callback;
    private Vector3 _endPosition, _velocity;
    private float _smoothTime;
    private SceneObject? _transform;

    /// <summary>Whether the caller still waits for the end of the move.</summary>
    public bool Active { get; private set; }

    public bool IsZoom { get; private set; }

    /// <summary>Whether the camera stays within the world.</summary>
    public bool Clamped { get; set; }

    public void Setup(SceneObject moved, Vector3 end, float seconds, Action? callback)
    {
        Active = IsZoom = true;
        _transform = moved;
        _endPosition = end;
        _smoothTime = seconds;
        _callback = callback;
        // The last move may have ended at the world's edge, at full speed.
        _velocity = Vector3.Zero;
    }

    /// <summary>Tells the caller that the move is over. The camera itself goes on.</summary>
    public void Kill()
    {
        if (!Active)
            return;
        Active = false;
        var callback = _callback;
        _callback = null;
        callback?.Invoke();
    }

    /// <summary>Stops the camera where it is.</summary>
    public void KillZoom() => IsZoom = false;

    public void Update()
    {
        if (_transform == null)
        {
            IsZoom = false;
            return;
        }
        _transform.Position = Maths.SmoothDamp(_transform.Position, _endPosition, ref _velocity, _smoothTime, Clock.Delta);
        var left = Vector3.DistanceSquared(_transform.Position, _endPosition);
        if (left < CloseEnough)
        {
            _transform.Position = _endPosition;
            End();
        }
        else if (left < NearlyThere)
        {
            Kill();
        }
    }

    /// <summary>Ends the move: the camera is there, or as near as it can get.</summary>
    public void End()
    {
        IsZoom = false;
        Kill();
    }
}
