namespace Shopvane;

/// <summary>Shows what somebody wants as a picture above their head, with or without rays behind it.</summary>
public class IconLoadableAnim : Component
{
    private static readonly Vector3 Behind = new(10f, 0f, 10f);

    public Sprite iconLocation;

    /// <summary>One object for each of <see cref="BackgroundObjects"/> but the last.</summary>
    public SceneObject[] bgObjects = [];

    private SceneObject? _bgObject;
    private bool _iconRemoved;

    public enum BackgroundObjects
    {
        StarBurst_Blue,
        StarBurst_Orange,
        None,
    }

    /// <summary>Whether the figure has turned its back: then it no longer wants anything.</summary>
    private bool IsTurnedAway => MathF.Abs(iconLocation.Owner.Euler.Y) is > 179f and < 181f;

    public override void Start()
    {
        foreach (var rays in bgObjects)
            rays.Active = rays == _bgObject;
    }

    /// <param name="scaleFactor">0 leaves the picture in its own size.</param>
    public void AddIcon(string iconName, float scaleFactor, BackgroundObjects bgObject)
    {
        RemoveIcon();
        if (WQUIManager.Instance?.GetAtlasForSpriteName(iconName) == null)
            return;
        _bgObject = bgObjects.ElementAtOrDefault((int)bgObject);
        _bgObject.Show(true);
        iconLocation.SetSprite(iconName);
        var picture = iconLocation.Owner;
        // Mirrored, as it hangs on a figure that faces the other way.
        picture.LocalScale *= (scaleFactor == 0f ? 1f : scaleFactor) * new Vector3(-1f, 1f, 1f);
        picture.LocalPosition = picture.LocalPosition with { X = 0f };
        _iconRemoved = false;
    }

    public void RemoveIcon()
    {
        _iconRemoved = true;
        _bgObject.Show(false);
        iconLocation.Owner.Active = false;
    }

    public override void Update()
    {
        if (IsTurnedAway)
            RemoveIcon();
        else if (!_iconRemoved)
            iconLocation.Owner.Active = true;
        _bgObject.Alive()?.Position = iconLocation.Owner.Position + Behind;
    }
}
