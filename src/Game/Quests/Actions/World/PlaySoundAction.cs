namespace Shopvane;

/// <summary>A sound, with "1" while everything else falls silent.</summary>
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
