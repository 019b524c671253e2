namespace Shopvane;

/// <summary>A button beside something that is missing: it leads to what brings it forth, or to the guide while there is none.</summary>
public class GoToItem : Component
{
    private string param = "";

    public void Setup(string itemId) => param = itemId;

    [Callable]
    public void OnGoButtonClick()
    {
        var wanted = param;
        OnTheFarm.Go(() =>
        {
            if (TuJianItem.Find(wanted)?.FindInWorld() is { } place)
                QuestHelp.PointAt(place);
            else
                TuJianDialog.Open(wanted);
        });
    }
}
