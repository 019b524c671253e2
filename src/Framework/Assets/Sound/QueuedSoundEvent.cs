namespace Shopvane;

/// <summary>A cue that is to sound later.</summary>
internal readonly record struct QueuedSoundEvent(string eventId, float startTime, Vector3? position);
