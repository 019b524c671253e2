namespace Shopvane;

/// <summary>The fair, where the small games are. It makes way for each, and is there again afterwards.</summary>
public class GameCenterUI : Component
{
    public Grid grid;

    /// <summary>When the publisher has closed everything.</summary>
    public SceneObject closed;

    public override void Start()
    {
        var games = Games.Open(GameCenter.Instance.Alive()?.Youlechang ?? "0").ToList();
        grid.Fill<GameCenterCard, Games>(games, static (card, game) => card.SetUp(game));
        closed.Active = games.Count == 0;
    }
}
