namespace Shopvane;

/// <summary>Tells that something of the saved land could not be brought back.</summary>
public sealed class MissingEntity : Component
{
    [Callable]
    public static void OnPlayerSupportClick() => GameSettingsDialog.ShowPlayerSupportPage();
}
