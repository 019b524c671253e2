namespace Shopvane;

/// <summary>Where the player chooses a name. It is not open yet.</summary>
public static class GiveNameDialog
{
    public static Action? UpdatePlayerName;
}
