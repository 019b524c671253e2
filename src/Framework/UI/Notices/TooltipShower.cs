namespace Shopvane;

/// <summary>Tells what its object is when it is tapped, or when the mouse rests on it.</summary>
public class TooltipShower : TellsAtRest
{
    public string Package = "Dialogs";
    public string Key = "";
    public WQTooltip? tooltipTemplate;

    private string _localizedText = "";

    public override void Start() => UpdateLocale(Package, Key);

    public void UpdateLocale(string package, string key)
    {
        (Package, Key) = (package, key);
        _localizedText = VLoc.T(package, key) ?? "";
    }

    [Callable]
    public void OnClick() => Tell();

    protected override WQTooltip? Say() => WQTooltip.AddTooltip(Owner, tooltipTemplate, _localizedText);
}
