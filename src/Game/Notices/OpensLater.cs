namespace Shopvane;

/// <summary>For buttons whose feature is still to come: tells the player what it will be.</summary>
public static class OpensLater
{
    /// <param name="feature">Its name in the package "Dialogs", which has a title "Later_…" and a description "Later_…_Text".</param>
    /// <param name="picture">A picture of any art kit.</param>
    public static WQDialog? Tell(string feature, string picture)
    {
        var dialog = GenericLockedPanel.SpawnGenericLockedDialog(0, "Later_" + feature, "", $"Later_{feature}_Text", GenericLockedPanel.IconType.Length);
        if (dialog.Alive()?.Get<GenericLockedPanel>() is { } panel)
            panel.Icon.SetSpriteToFit(picture);
        return dialog;
    }
}
