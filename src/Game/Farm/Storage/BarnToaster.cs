/*
 * Supplies StorageToaster with the barn's storage type and text key.
 */
namespace Shopvane;

public class BarnToaster : StorageToaster
{
    protected override FarmStorageType Type => FarmStorageType.Barn;

    protected override string LocKey => "Barn_ToasterTotal";
}
