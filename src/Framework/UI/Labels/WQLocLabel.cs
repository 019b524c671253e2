namespace Shopvane;

/// <summary>Fills its label with a localised text and its values, again whenever the language changes.</summary>
public class WQLocLabel : Component
{
    public string LocPackage = "Dialogs";
    public string LocKey = "";

    [Runtime]
    public object?[]? replacements;

    public override void Awake()
    {
        if (VLoc.instance is not null)
            Localize(replacements);
        VLoc.LocaleChanged += OnLocaleChanged;
    }

    public override void OnDestroy() => VLoc.LocaleChanged -= OnLocaleChanged;

    /// <param name="replacements">One map from names to values, or name, value, name, value …</param>
    public void Localize(params object?[]? replacements)
    {
        this.replacements = replacements;
        var text = replacements is [OrderedMap map] ? VLoc.T(LocPackage, LocKey, map) : VLoc.T2(LocPackage, LocKey, replacements);
        if (Get<Label>() is { } label)
            label.Text = text ?? "";
    }

    private void OnLocaleChanged()
    {
        Localize(replacements);
        foreach (var fitting in Owner.GetAll<LabelFitting>())
            fitting.refresh();
    }
}
