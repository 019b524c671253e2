namespace Shopvane;

/// <summary>A bubble with a countdown to a time of its own.</summary>
public class GuitarPickTimer : WQGuitarPick
{
    public Label? timerText;

    /// <summary>When the countdown ends, in Unix seconds.</summary>
    public long labelEndTime;

    public override void Update()
    {
        base.Update();
        timerText.Write(WQTime.SecondsAsFormattedString(Math.Max(0, (int)WQTime.SecondsUntil(labelEndTime))));
    }
}
