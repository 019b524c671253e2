namespace Shopvane;

/// <summary>The reward of a family's task. If it isn't an item, only its picture flies.</summary>
public class TaskDoober : CustomDoober
{
    public string _atlasName = "";

    protected override string? AtlasName => _atlasName;

    protected override void addDesc(Vector3 position)
    {
        // The counters of other rewards say enough by themselves.
        if (FliesToCounter && !WQGameManager.VisitMode && resourceType is not ("xp" or "Event_Points" or "coin" or "key"))
            return;
        var text = resourceType.Length == 0 ? VLoc.T2("Dialogs", "Family_Contribution", "amount", amount) ?? "" : AmountText();
        WQFlyOffTextManager.Instance?.SpawnText(text, position, 1.5f, textColor);
    }
}
