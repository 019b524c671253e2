namespace Shopvane;

/// <summary>A mark on the friends' button while somebody would like to be a friend.</summary>
public class FriendCountAlert : Component
{
    public SceneObject alert;

    public override void Awake()
    {
        FriendSystemManager.OnInviteDatasUpdate += UpdateAlert;
        UpdateAlert();
    }

    public override void OnDestroy() => FriendSystemManager.OnInviteDatasUpdate -= UpdateAlert;

    private void UpdateAlert() => alert.Active = FriendSystemManager.InviteRequestList.Count > 0;
}
