namespace Shopvane;

/// <summary>Lets the widgets of a template that is also used alone belong to the panel around it.</summary>
public class WQRemoveUIPanel : Component
{
    public override void Start()
    {
        if (Get<Panel>() is { } own)
            Destroy(own);
    }
}
