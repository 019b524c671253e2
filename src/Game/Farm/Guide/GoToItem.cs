namespace Shopvane;

/// <summary>A button beside an item that is missing. It leads to what brings the item forth, or to the guide while there is nothing.</summary>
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
            if (FarmWait.First(TuJianItem.Find(wanted)?.Makers ?? []) is { } place)
                QuestHelp.PointAt(place);
            else
                TuJianDialog.Open(wanted);
        });
    }
}
