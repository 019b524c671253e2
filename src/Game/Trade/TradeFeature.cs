namespace Shopvane;

public sealed class TradeFeature : Feature
{
    public override void AddManagers(SceneObject managers)
    {
        managers.Add<SeafarerManager_New>();
        managers.Add<ZaduZorudManager>();
    }
}
