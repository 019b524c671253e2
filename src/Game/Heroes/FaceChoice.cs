namespace Shopvane;

/// <summary>The faces that everybody may have. The first child is the template of all.</summary>
public class FaceChoice : Component
{
    public override void Start() =>
        Get<Grid>()!.Fill<FaceCard, UserIcon>(MarketConfManager.instance?.userIcons.Where(static icon => icon.free) ?? [], static (card, face) => card.Setup(face));
}
