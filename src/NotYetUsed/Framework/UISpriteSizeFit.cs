namespace Shopvane;

/// <summary>Makes a picture as large as fits into its box, whichever picture is shown. It keeps its proportions.</summary>
public class UISpriteSizeFit : Component
{
    public Vector2 DesiredSize;

    /// <summary>Whether to adapt the picture after everything else has moved.</summary>
    public bool useLateUpdate;

    /// <summary>Whether to adapt the picture even if neither it nor the box has changed.</summary>
    public bool continuousUpdate;

    /// <summary>Whether this side always fills the box. The other one may then reach beyond it.</summary>
    public bool fixedX, fixedY;

    private Vector2 preDisiredSize;
    private Sprite? sp;
    private string lastSpName = "";

    public override void Awake() => sp = Get<Sprite>();

    public override void Start() => UpdateSpSize();

    public override void Update()
    {
        if (!useLateUpdate)
            TryRefresh();
    }

    public override void LateUpdate()
    {
        if (useLateUpdate)
            TryRefresh();
    }

    public void UpdateSpSize()
    {
        if (sp == null)
            return;
        lastSpName = sp.SpriteName;
        if (sp.Picture is not { BodySize: { X: > 0f, Y: > 0f } own } || DesiredSize.X == 0f || DesiredSize.Y == 0f)
            return;
        var shape = own.X / own.Y;
        var isWide = fixedX || !fixedY && shape >= DesiredSize.X / DesiredSize.Y;
        var size = isWide ? new Vector2(DesiredSize.X, DesiredSize.X / shape) : new Vector2(shape * DesiredSize.Y, DesiredSize.Y);
        Owner.LocalScale = new Vector3(size, 1f);
        preDisiredSize = DesiredSize;
    }

    private void TryRefresh()
    {
        if (continuousUpdate || sp != null && sp.SpriteName != lastSpName || preDisiredSize != DesiredSize)
            UpdateSpSize();
    }
}
