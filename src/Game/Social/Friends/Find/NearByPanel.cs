namespace Shopvane;

/// <summary>Players nearby, or those whom the server recommends when it doesn't know where the player is.</summary>
public class NearByPanel : Component
{
    public Grid itemTable;

    private bool tiped;
    private int _index;

    public override void Start()
    {
        itemTable.Owner.Children[0].Active = false;
        OnRefresh();
    }

    [Callable]
    public virtual void OnRefresh() => Search(found =>
    {
        if (GameCenter.Sdk?.gpsStatus() != false)
        {
            NearByManager.getNearBy(_index++, found);
            return;
        }
        if (!tiped)
            Haoyou.Tell(GameText.Of("nearby_gps"));
        tiped = true;
        found(null);
    });

    /// <param name="search">Finds the numbers of players, each followed by a comma; null leaves the choice to the server.</param>
    protected void Search(Action<Action<string?>> search)
    {
        if (FriendSettingDialog.Instance is not { } dialog || dialog.Begin() is not { } isAwaited)
            return;
        Show([]);
        search(ids =>
        {
            if (!isAwaited() || ids?.Length == 0)
                return;
            if (ids is null)
                dialog.Ask(ReadList, Show, "logic=Friend&type=0");
            else
                dialog.Ask(ReadList, Show, "logic=SearchAround&keys={0}", ids);
        });
    }

    protected virtual void Show(List<object?> users) => itemTable.Fill<Haoyoutiao, FriendInfo>(
        users.OfType<OrderedMap>().Select(static user => FriendInfo.Read(user)),
        static (row, friend) => row.Setup(friend, NearByManager.uidPos.GetValueOrDefault(friend.id, "")));

    private static List<object?>? ReadList(string answer) => Json.Read(answer) as List<object?>;
}
