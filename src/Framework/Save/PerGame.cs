namespace Shopvane;

/// <summary>
/// A class-wide value that belongs to the saved game: it outlives the reload, and is made anew for whoever begins the whole game anew.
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
