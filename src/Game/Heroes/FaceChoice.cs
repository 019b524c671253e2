namespace Shopvane;

/// <summary>The faces that everybody may have. The first child is the template of all.</summary>
public class FaceChoice : Component
{
    public override void Start()
    {
        var template = Owner.Children[0];
        template.Active = false;
        foreach (var face in MarketConfManager.instance?.userIcons.Where(static icon => icon.free) ?? [])
        {
            var card = Instantiate(template, Owner);
            card.Active = true;
            card.Get<FaceCard>()!.Setup(face);
        }
        Get<Grid>()!.Reposition();
    }
}
