namespace Shopvane;

/// <summary>Puts something new on the farm, param2 pixels from the left of the view.</summary>
public class PlaceWorldObjectAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoData>(Data.param1 ?? "") is IProtoPrefab { prefab: { Length: > 0 } template }
            && Assets.Load<SceneObject>(template) is { } made)
            WQEntitiesManager.CreateEntity(made, WQTouchManager.GroundPositionFromScreen(new Vector2(GetInt(Data.param2), Screen.Height / 2)), 1f, Data.param1);
    }
}
