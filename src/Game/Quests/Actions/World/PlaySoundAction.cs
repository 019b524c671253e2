namespace Shopvane;

/// <summary>Plays a sound. With "1" everything else falls silent meanwhile.</summary>
public class PlaySoundAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GetBool(Data.param2))
            GameSounds.PlayStinger(Data.param1 ?? "");
        else
            GameSounds.PlayIfSet(Data.param1);
    }
}
