namespace Shopvane.Engine;

/// <summary>A picture that stands right before a text. Both stay together in the middle, however long the text is.</summary>
public class BeforeText : Component
{
    /// <summary>A centred label; its place is the middle of both.</summary>
    public Label text = null!;

    public float gap = 5f;

    private float middle, room;

    public override void Awake() => middle = text.Owner.LocalPosition.X;

    public override void OnEnable()
    {
        room = text.width;
        text.width = MathF.Max(0f, room - Owner.LocalScale.X - gap);
    }

    /// <summary>Leaves the text as it was: cards are copied from a hidden one.</summary>
    public override void OnDisable()
    {
        text.width = room;
        Move(text.Owner, 0f);
    }

    public override void LateUpdate()
    {
        var length = text.PrintedSize.X;
        Move(Owner, length > 0f ? -(length + gap) / 2f : 0f);
        Move(text.Owner, (Owner.LocalScale.X + gap) / 2f);
    }

    private void Move(SceneObject o, float by) => o.LocalPosition = o.LocalPosition with { X = middle + by };
}
