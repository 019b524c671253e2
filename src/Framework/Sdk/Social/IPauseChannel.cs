namespace QX.Vdk;

/// <summary>A network that rests while the game does.</summary>
public interface IPauseChannel
{
    void Pause(bool pause);
}
