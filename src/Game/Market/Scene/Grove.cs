namespace Shopvane;

/// <summary>Trees scattered over an area, from its lower left corner, always the same ones.</summary>
public class Grove : Component
{
    private const float Spacing = 104f;
    private const float RowHeight = 76f;

    public Vector2 size;

    public override void Awake()
    {
        var chance = new Random((int)size.X);
        for (var y = 0f; y < size.Y; y += RowHeight)
            for (var x = 0f; x < size.X; x += Spacing)
                Plant(new Vector3(x + chance.Next(-18, 19), y + chance.Next(-10, 11), 0f), chance);
    }

    private void Plant(Vector3 place, Random chance)
    {
        var tree = new SceneObject("Tree", Owner) { LocalPosition = place };
        tree.Add<Stands>();
        var picture = tree.Add<Prop>();
        picture.kit = "fluent";
        picture.Sprite = chance.Next(3) == 0 ? "1f332" : "1f333";
        picture.width = chance.Next(84, 117);
        picture.foot = picture.width * 0.06f;
    }
}
