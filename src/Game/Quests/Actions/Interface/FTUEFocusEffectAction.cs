namespace Shopvane;

/// <summary>With "1" all is dark but one thing; otherwise all is light again.</summary>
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
