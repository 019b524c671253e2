namespace Shopvane;

/// <summary>Somebody says one of two lines, depending on the player's group in an experiment.</summary>
public class SpeechBubbleExperimentAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        var line = ExperimentManager.GetExperimentVariant(Data.param3 ?? "") != 0 ? Data.param4 : Data.param1;
        var speaker = string.IsNullOrEmpty(Data.param2) ? "magnus" : Data.param2;
        FTUENotifDialog.ShowDialog("Quest", line ?? "", speaker);
    }
}
