namespace Shopvane;

/// <summary>With param2 "1", an arrow points at the quest button: for param1 seconds, or until further notice with 0. With 0 for both the arrow goes.</summary>
public class SetNextDoinkerDurationAction(WQProtoAction data) : InstantAction(data)
{
    private const string QuestButton = "questbutton";

    protected override void Perform()
    {
        if (LessonTarget.Find(QuestButton) is not { } button)
            return;
        var seconds = GetFloat(Data.param1);
        if (seconds == 0f)
            BouncyArrow.DetachArrow(button);
        if (!GetBool(Data.param2))
            return;
        BouncyArrow.AttachArrow(button, ArrowDirection.Down, 0f, 0f);
        if (seconds > 0f)
            Tween.Pause(seconds, button).Then(() => BouncyArrow.DetachArrow(button));
    }
}
