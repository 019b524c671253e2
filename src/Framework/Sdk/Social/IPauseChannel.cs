namespace QX.Vdk;

/// <summary>A network that pauses together with the game.</summary>
public interface IPauseChannel
{
    void Pause(bool pause);
}
