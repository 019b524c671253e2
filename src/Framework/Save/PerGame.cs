namespace Shopvane;

/// <summary>
/// A static value that belongs to the saved game: it survives a reload, but is created again when the player starts the whole game over or takes a game from
/// another computer.
/// </summary>
public sealed class PerGame<T>(Func<T> make)
{
    private readonly PerRun<(int Game, T Value)> kept = new(() => (WQGameManager.GamesBegun, make()));

    public T Value
    {
        get
        {
            if (kept.Value.Game != WQGameManager.GamesBegun)
                Value = make();
            return kept.Value.Value;
        }
        set => kept.Value = (WQGameManager.GamesBegun, value);
    }
}
