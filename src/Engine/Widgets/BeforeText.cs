namespace Shopvane.Engine;

/// <summary>
/// Keeps a picture right before a text, and another text before the picture if there is one. All of it stays centred, however long the texts are.
/// </summary>
public class BeforeText : Component
{
    /// <summary>A centred label. Its place is the middle of the whole group, its width the room for it.</summary>
    public Label text = null!;

    /// <summary>Another centred label, such as "Finish" before a price. It gets smaller when the room is short.</summary>
    public Label? word;

    public float gap = 5f;

    private float middle, room;

    public override void Awake() => middle = text.Owner.LocalPosition.X;

    public override void OnEnable()
    {
        room = text.width;
        text.width = MathF.Max(0f, room - Owner.LocalScale.X - gap);
    }

    /// <summary>Puts the texts back as they were, because cards are copied from a hidden one.</summary>
    public override void OnDisable()
    {
        text.width = room;
        Move(text.Owner, 0f);
        if (word == null)
            return;
        word.width = room;
        Move(word.Owner, 0f);
    }

    public override void LateUpdate()
    {
        var picture = Owner.LocalScale.X;
        var after = WithGap(text.PrintedSize.X);
        if (word != null)
            word.width = MathF.Max(1f, room - picture - after - gap);
        var before = word == null ? 0f : WithGap(word.PrintedSize.X);
        var start = -(before + picture + after) / 2f;
        if (word != null)
            Move(word.Owner, start + (before - gap) / 2f);
        Move(Owner, start + before + picture / 2f);
        Move(text.Owner, start + before + picture + (after + gap) / 2f);
    }

    private float WithGap(float length) => length > 0f ? length + gap : 0f;

    private void Move(SceneObject o, float by) => o.LocalPosition = o.LocalPosition with { X = middle + by };
}
