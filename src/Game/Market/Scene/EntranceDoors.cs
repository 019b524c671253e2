namespace Shopvane;

/// <summary>The glass doors slide apart while somebody is near the entrance.</summary>
public class EntranceDoors : Component
{
    private const float Slide = 52f;
    private const float Reach = 95f;

    public SceneObject? left;
    public SceneObject? right;

    private float leftX, rightX, open;
    private SceneObject? people;

    public override void Start()
    {
        people = GetInParents<SuperMarket>()?.PathMgr.Huojia;
        if (left != null && right != null)
            (leftX, rightX) = (left.LocalPosition.X, right.LocalPosition.X);
    }

    public override void Update()
    {
        if (people == null || left == null || right == null)
            return;
        open = Maths.MoveTowards(open, IsSomebodyNear() ? 1f : 0f, Clock.Delta * 3.5f);
        var way = Ease.InOutQuad.At(open) * Slide;
        left.LocalPosition = left.LocalPosition with { X = leftX - way };
        right.LocalPosition = right.LocalPosition with { X = rightX + way };
    }

    private bool IsSomebodyNear()
    {
        foreach (var person in people!.Children)
            if (person.Active && person.LocalPosition is { Y: > -Reach and < Reach, X: > -Reach and < Reach })
                return true;
        return false;
    }
}
