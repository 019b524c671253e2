namespace Shopvane;

/// <summary>The way through the whole event. Its marks are evenly spaced, whatever lies between them, and the bar grows evenly from one to the next.</summary>
public class EventProgressBar : Component
{
    public Slider progressBarHighlight;

    /// <summary>The marks: one for the start, for each reward on the way, and for the end of each part.</summary>
    public Grid progressMarkers;

    public Label doneLabel, nextLabel;

    public void Setup(WQEvent currentEvent)
    {
        var marks = new List<EventProgressMark.Content> { new(0, null, IsPart: false, IsCollected: false) };
        var (sum, done) = (0, 0);
        foreach (var phase in currentEvent.Phases)
        {
            foreach (var reward in phase.intermediateRewards ?? [])
                marks.Add(new EventProgressMark.Content(sum + reward.itemCountRequired, reward.reward!.item, IsPart: false, reward.runtimeClaimed));
            sum += phase.CountAll();
            done += phase.CountDone();
            marks.Add(new EventProgressMark.Content(sum, phase.rewardId, IsPart: true, phase.IsCollected()));
        }
        marks.Sort(static (a, b) => a.Count.CompareTo(b.Count));
        progressMarkers.cell.X = progressBarHighlight.width / (marks.Count - 1);
        progressMarkers.Fill<EventProgressMark, EventProgressMark.Content>(marks, static (mark, content) => mark.Setup(content));
        progressBarHighlight.Value = Place([.. marks.Select(static mark => mark.Count)], done);
        doneLabel.Text = VLoc.T2("Dialogs", "Event_Done", "done", done, "all", sum) ?? "";
        var next = marks.Find(mark => mark.Count > done);
        nextLabel.Text = next == null ? "" : VLoc.T2("Dialogs", next.IsPart ? "Event_NextPrize" : "Event_NextCoins", "count", next.Count) ?? "";
    }

    /// <summary>How much of a bar with evenly spaced marks is filled, from 0 to 1.</summary>
    internal static float Place(int[] marks, int done)
    {
        var last = Array.FindLastIndex(marks, mark => mark <= done);
        return last == marks.Length - 1 ? 1f : (last + (float)(done - marks[last]) / (marks[last + 1] - marks[last])) / (marks.Length - 1);
    }
}
