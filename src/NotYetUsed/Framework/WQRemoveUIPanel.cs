namespace Shopvane;

/// <summary>Removes the panel of a template that can also be used alone, so that its widgets belong to the panel around it.</summary>
public class WQRemoveUIPanel : Component
{
    public override void Start()
    {
        if (Get<Panel>() is { } own)
            Destroy(own);
    }
}
