/*
 * Keeps a list of players to search by id, reachable through Self once Awake has run.
 */
namespace Shopvane;

/// <summary>The other players nearby.</summary>
public class PlayerVOManager : Component
{
    [Runtime] public List<PlayerVO> mPlayerList = [];

    public static PlayerVOManager? Self { get; private set; }

    public override void Awake() => Self = this;

    /// <summary>
    /// Null if nobody has the id.
    /// </summary>
    public PlayerVO? GetPlayerById(long id) => mPlayerList.Find(player => player.mUserId == id);
}
