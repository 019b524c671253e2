namespace Shopvane;

/// <summary>The faces that everybody may have, the player's own figure among them. The first child is the template of all.</summary>
public class FaceChoice : Component
{
    public override void Start() =>
        Get<Grid>()!.Fill<FaceCard, UserIcon>(MarketConfManager.instance?.userIcons.Where(IsOffered) ?? [], static (card, face) => card.Setup(face));

    private static bool IsOffered(UserIcon face) => face.free && (!IconManager.IsOwnFigure(face.id) || face.gender == (int)GameRegister.PlayerSex);
}
