namespace Shopvane;

/// <summary>The fair, where the small games are. It closes when one of them opens, and comes back afterwards.</summary>
public class GameCenterUI : Component
{
    public Grid grid;

    /// <summary>Shown when the publisher has closed all games.</summary>
    public SceneObject closed;

    public override void Start()
    {
        var games = Games.Open(GameCenter.Instance.Alive()?.Youlechang ?? "0").ToList();
        grid.Fill<GameCenterCard, Games>(games, static (card, game) => card.SetUp(game));
        closed.Active = games.Count == 0;
    }
}
