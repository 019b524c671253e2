namespace Shopvane;

/// <summary>On a visit: an owner who is no friend yet can be asked here.</summary>
public class VisiteHud : Component
{
    private ulong? asked;

    public SceneObject btnAdd;

    /// <summary>The owner was asked just now.</summary>
    public SceneObject btnSent;

    private static ulong Host => ParkSystemManager.Instance.FriendUid;

    public override void Update()
    {
        btnSent.Active = asked == Host;
        btnAdd.Active = !btnSent.Active && !FriendSystemManager.isFriend(Host);
    }

    [Callable]
    public void OnAddFriend() => WQUIManager.Instance?.OpenCustomDialog<FriendQuestMessage>()?.Init(Host, () =>
    {
        asked = Host;
        FriendSystemServerManager.Instance!.UpdateAllFriend();
    });
}
