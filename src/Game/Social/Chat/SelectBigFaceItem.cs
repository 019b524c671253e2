namespace Shopvane;

/// <summary>One of the large pictures. Holding it shows it larger, and letting go then posts nothing.</summary>
public class SelectBigFaceItem : Component
{
    private const float HoldSeconds = 0.8f;

    public Sprite picture, priceIcon;
    public Label title, price;
    public SceneObject lockObj;

    [Runtime] public int index;

    private SelectBigFace selectBigFace = null!;
    private float time = -1f;
    private bool longPress;

    public void Setup(SelectBigFace picker, int number, string sprite)
    {
        (selectBigFace, index) = (picker, number);
        picture.SetSprite(sprite, keepOldScale: true);
        title.Key = "Dialogs:Sticker_" + number;
        lockObj.Active = !SelectBigFace.IsUnlocked(number);
        PriceTag.Show(priceIcon, price, InventoryHelper.HardCurrency, lockObj.Active ? SelectBigFace.UnlockPrice(number) : SelectBigFace.UsePrice(number));
    }

    public override void Update()
    {
        if (time < 0f || (time += Clock.UnscaledDelta) < HoldSeconds)
            return;
        (time, longPress) = (-1f, true);
        selectBigFace.ItemDraged(this);
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        time = pressed ? 0f : -1f;
        if (pressed)
            longPress = false;
        else
            selectBigFace.ItemDraged(null);
    }

    /// <summary>Shows another picture large when the player slides on to it.</summary>
    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (Pointer.IsStill || Pointer.TouchCamera is not { } camera)
            return;
        (time, longPress) = (-1f, true);
        var touched = Rays.All(camera.ScreenToRay(Pointer.Position), camera.Mask).Select(static hit => hit.Collider.Owner.Get<SelectBigFaceItem>());
        if (touched.FirstOrDefault(static face => face != null) is { } face)
            selectBigFace.ItemDraged(face);
    }

    [Callable]
    public void OnClick()
    {
        if (!longPress)
            selectBigFace.Choose(index, title.Text);
    }
}
