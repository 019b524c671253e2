namespace Shopvane.Engine.Desktop;

/// <summary>The player's loudspeaker or headset, which may come and go at any time.</summary>
internal sealed class Loudspeaker
{
    private const double SecondsToFail = 2.0;

    /// <summary>Null once the loudspeaker is closed.</summary>
    private SdlSound? sound;

    private double replacedAt = double.NegativeInfinity;
    private bool isResting;

    /// <summary>Opens the sound if there is no loudspeaker yet, or no longer. Whatever plays is then heard from where it is by now.</summary>
    public void Find()
    {
        if (isResting || sound is { IsLost: false })
            return;
        Close();
        Sound.Device = sound = new SdlSound();
    }

    /// <summary>Looks for another loudspeaker after one has gone. It stops when the next one fails at once, or it would open that again and again.</summary>
    public void Replace()
    {
        if (sound is not { IsLost: true } || Clock.RealTime - replacedAt < SecondsToFail)
            return;
        Find();
        replacedAt = Clock.RealTime;
    }

    /// <summary>Closes the sound for a while: even when silent, it wakes the processor hundreds of times a second, and the sound card never rests.</summary>
    public void Rest(bool isResting)
    {
        this.isResting = isResting;
        if (!isResting)
            Find();
        // One that is still being opened stays open. Closing it would wait for the sound service, and the restored window would stand still meanwhile.
        else if (sound is { IsOpening: false })
            Close();
    }

    public void Close()
    {
        Sound.Device = null;
        sound?.Dispose();
        sound = null;
    }
}
