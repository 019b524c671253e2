namespace Shopvane;

/// <summary>Darkens everything but one thing ("1"), or makes everything light again.</summary>
public class FTUEFocusEffectAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GetBool(Data.param1))
            Spotlight.Show(LessonTarget.Find(Data.param2 ?? ""));
        else
            Spotlight.Hide();
    }
}
