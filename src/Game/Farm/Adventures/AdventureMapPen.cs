namespace Shopvane;

/// <summary>A prized animal of the player on the map of adventures, with its stars.</summary>
public class AdventureMapPen : Component
{
    public Sprite picture;
    public Label title;
    public MasteryStars stars;

    /// <summary>Shown while somebody waits there with finds.</summary>
    public SceneObject bubble;

    private RuinBehavior site;

    public void Setup(RuinBehavior pen)
    {
        (site, Owner.Name) = (pen, pen.RecordId);
        picture.SetSpriteToFit(pen.ProtoData!.icon);
        title.Text = pen.ProtoData.GetItemTitle();
        stars.Show(pen, pen.MasteryPoints);
    }

    public override void Update() => bubble.Active = site.Alive() is { IsExploring: true, SecondsRemainingForExploration: < 1 };

    [Callable]
    public void OnClick() => GetInParents<AdventureMapDialog>()!.GoTo(site);
}
