namespace Shopvane;

/// <summary>Over the own shop's door: the pieces of the golden vane that the player has found, each in its place. Once it is whole, it turns.</summary>
public class ShopVane : Component
{
    private const float LookSeconds = 1f;

    /// <summary>Each is called like the quest whose flag brings it.</summary>
    public SceneObject[] pieces = [];

    /// <summary>The last piece, and what it sets going.</summary>
    public SceneObject cockerel;
    public Animation wind;

    public override void Start()
    {
        if (!MarketHud.isVisitMode)
            InvokeRepeating(nameof(Look), 0f, LookSeconds);
    }

    [Callable]
    public void Look()
    {
        foreach (var piece in pieces)
            piece.Active = InventoryHelper.GetFlag(piece.Name + "xp") > 0;
        wind.Enabled = cockerel.Active;
    }
}
