namespace Shopvane;

/// <summary>Barn and silo in one notice; only one of them has changed.</summary>
public class CombinedStorageToaster : Component
{
    public StorageToaster? BarnToaster;
    public StorageToaster? SiloToaster;

    public void Setup(FarmStorageType type, int start, int end) => MeterOf(type)?.Setup(start, end);

    public void UpdateTweenValue(FarmStorageType type, int start, int end) => MeterOf(type)?.UpdateTweenValue(start, end);

    private StorageToaster? MeterOf(FarmStorageType type) => type switch
    {
        FarmStorageType.Barn => BarnToaster.Alive(),
        FarmStorageType.Silo => SiloToaster.Alive(),
        _ => null,
    };
}
