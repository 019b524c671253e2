using QXGame;

namespace QXFamily;

/// <summary>Some of the family stand before their hall, the player among them.</summary>
public class FamilyGathering : Component
{
    /// <summary>Where the members stand. The first place is the player's.</summary>
    public SceneObject[] places = [];

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    public override void Awake() => Family.openFamilMemberCallback += Gather;

    public override void OnEnable()
    {
        Gather(Family.mFamilyMember);
        // No notice is needed: the player needn't wait for the members.
        if (Family.HasFamily && Family.mFamilyMember.Count == 0)
            FmRequest.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);
    }

    public override void OnDestroy() => Family.openFamilMemberCallback -= Gather;

    private void Gather(IReadOnlyList<FamilyMember> members)
    {
        var others = members.Where(static member => member.id != SocialNet.UserID).Take(places.Length - 1).ToList();
        if (others.Count > 0 && places[0].Children.Count == 0)
            QXItemModeMove.Place(places[0], "prefabs/characters/Player").Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        for (var i = 1; i < places.Length; i++)
            if (i <= others.Count)
                IconManager.PlaceFigure(places[i], others[i - 1].faceIcon);
            else
                QXItemModeMove.Place(places[i], null);
    }
}
