namespace Shopvane;

/// <summary>A time span that moves on by its own length. Its end belongs to the next span.</summary>
internal struct SecondsRange(double start, long duration)
{
    private readonly long _durationSeconds = duration;
    private double _startSeconds = start;

    public double End { get; private set; } = start + duration;

    public readonly bool IsWithinRange(double time) => _startSeconds <= time && time < End;

    public void IncrementToIncludeTime(double time) => IncrementByDuration((long)(time - _startSeconds) / _durationSeconds);

    public void IncrementByDuration(long times)
    {
        _startSeconds += times * _durationSeconds;
        End += times * _durationSeconds;
    }
}
