namespace Shopvane;

/// <summary>A game of the fair.</summary>
public class GameCenterCard : Component
{
    /// <summary>The class on the root of the game's dialog.</summary>
    public string dialog = "";

    [Callable]
    public void EnterGame()
    {
        var ui = WQUIManager.Instance!;
        if (ui.OpenDialog(ui.FindDialogWith(dialog)) is not null && GetInParents<GameCenterUI>() is { } fair)
            ui.CloseDialog(fair.Owner);
    }
}
