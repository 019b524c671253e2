namespace Shopvane;

/// <summary>Says that something on the saved farm could not be restored.</summary>
public sealed class MissingEntity : Component
{
    [Callable]
    public static void OnPlayerSupportClick() => GameSettingsDialog.ShowPlayerSupportPage();
}
