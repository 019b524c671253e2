namespace Shopvane;

public partial class WQSoundManager
{
    public const float kStingerRampDownTime = 0.5f;
    public const float kStingerRampUpTime = 1.5f;

    private readonly List<Action> _postProcessStingerActions = [];
    private ProtoSound? _overrideStinger;
    private bool _processingStinger;

    /// <summary>
    /// Fades groups out, plays a cue, and fades them in again. A second cue replaces the first if it comes before that is heard; else it is dropped.
    /// </summary>
    public void PlayStingerSoundEvent(string? soundEventId, ProtoSoundGroup[]? groupTypesToDuck, float rampDownSeconds, float rampUpSeconds)
    {
        if (Find(soundEventId) is not { } record || GetSoundGroup(record.group) is not { } group)
            return;
        if (groupTypesToDuck is not { Length: > 0 })
            group.PlaySoundFile(record, null);
        else if (_processingStinger)
            _overrideStinger = record;
        else
            StartRoutine(Stinger(record, groupTypesToDuck, rampDownSeconds, rampUpSeconds));
    }

    private IEnumerator Stinger(ProtoSound record, ProtoSoundGroup[] groupTypesToDuck, float rampDownSeconds, float rampUpSeconds)
    {
        _processingStinger = true;
        try
        {
            var ducked = groupTypesToDuck.Select(GetSoundGroup).OfType<SoundGroup>().ToList();
            if (_fxGroup is not { Mute: false } fx || ducked.Count < groupTypesToDuck.Length)
                yield break;
            var stingerVolume = fx.Volume;
            var slot = fx.GetFreeSlot(record);
            if (slot < 0)
                yield break;
            fx.Hold(slot, record);
            foreach (var group in ducked)
                group.PreStingerVolume = group.Volume;

            for (var t = 0f; t < rampDownSeconds;)
            {
                t += Clock.UnscaledDelta;
                foreach (var group in ducked)
                    group.SetVolume(group.PreStingerVolume * (1f - Maths.Clamp01(t / rampDownSeconds)), group == fx ? slot : -1);
                yield return Wait.EndOfFrame;
            }
            foreach (var group in ducked)
                group.SetVolume(0f);

            record = _overrideStinger ?? record;
            fx.Hold(slot, record);
            var source = fx.PlaySoundSlot(slot, record.volume * stingerVolume, null);
            while (source != null && source.IsPlaying)
                yield return Wait.EndOfFrame;

            for (var t = 0f; t < rampUpSeconds;)
            {
                t += Clock.UnscaledDelta;
                foreach (var group in ducked)
                    group.SetVolume(group.PreStingerVolume * Maths.Clamp01(t / rampUpSeconds));
                yield return Wait.EndOfFrame;
            }
            foreach (var group in ducked)
                group.SetVolume(group.PreStingerVolume);
        }
        finally
        {
            _processingStinger = false;
            _overrideStinger = null;
            while (_postProcessStingerActions.Count > 0)
            {
                var action = _postProcessStingerActions[0];
                _postProcessStingerActions.RemoveAt(0);
                action();
            }
        }
    }
}
