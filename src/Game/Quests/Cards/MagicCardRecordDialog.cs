namespace Shopvane;

/// <summary>Where the rewards of the flip-card game lay, and in which turn each came.</summary>
public class MagicCardRecordDialog : Component
{
    public MagicCardGroupItem[] RecordCardObject = [];

    public void Setup(IReadOnlyList<MagicCardItem> content, int turned)
    {
        for (var i = 0; i < content.Count; i++)
            RecordCardObject[i].Show(content[i], content[i].id <= turned);
    }
}
