namespace Shopvane;

public class SiloToaster : StorageToaster
{
    protected override FarmStorageType Type => FarmStorageType.Silo;

    protected override string LocKey => "Silo_ToasterTotal";
}
