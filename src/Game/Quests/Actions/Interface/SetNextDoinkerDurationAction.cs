namespace Shopvane;

/// <summary>An arrow points at the quest button for so many seconds; 0 takes it away.</summary>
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
