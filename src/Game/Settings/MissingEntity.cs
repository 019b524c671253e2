namespace Shopvane;

/// <summary>Says that something on the saved farm could not be restored.</summary>
public sealed class MissingEntity : Component
{
    /// <summary>Hidden when there is no support page.</summary>
    public SceneObject? helpButton;

    public override void Start() => helpButton.Show(GameSettingsDialog.HasSupportPage);

    [Callable]
    public static void OnPlayerSupportClick() => GameSettingsDialog.ShowPlayerSupportPage();
}
