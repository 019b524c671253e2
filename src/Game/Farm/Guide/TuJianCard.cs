namespace Shopvane;

/// <summary>A card of the guide: an item of the farm, and what brings it forth.</summary>
public class TuJianCard : Component
{
    public Sprite iconSprite;
    public Label iconName;
    public Sprite iconSprite2;
    public Label iconName2;
    public Label coinLable, expLabel;

    /// <summary>Shows what orders pay for the item. Hidden for materials, which are found and which nobody buys.</summary>
    public SceneObject pay;

    /// <summary>Leads to what brings the item forth.</summary>
    public SceneObject GoButton;

    /// <summary>Shown while the player's level is too low.</summary>
    public SceneObject LockedObject;

    public Label UnLockLevelLabel;

    /// <summary>Leads into the build store while what brings the item forth isn't on the farm.</summary>
    public SceneObject CanBuildObject;

    private TuJianItem entry = null!;
    private Vector2 iconSize, sourceSize;

    [Runtime] public string ItemId => entry.id;

    /// <summary>Whichever of the three is shown: the way there, into the build store, or the missing level.</summary>
    public SceneObject Way => GoButton.Active ? GoButton : CanBuildObject.Active ? CanBuildObject : LockedObject;

    public void Setup(TuJianItem item)
    {
        entry = item;
        var record = ItemManager.Instance!.GetItem(item.id)!;
        var source = item.Source;
        Show(iconSprite, record.icon, ref iconSize);
        Show(iconSprite2, source?.marketIcon, ref sourceSize);
        iconName.Text = record.GetItemTitle();
        iconName2.Text = (source as ProtoData)?.GetItemTitle() ?? "";
        pay.Active = record.offerPrice > 0;
        (coinLable.Text, expLabel.Text) = ($"{record.offerPrice:N0}", $"{record.offerXp:N0}");
        // A workshop opens long before its last recipe.
        var opensAt = Math.Max(record.levelUnlock, source?.levelUnlock ?? 0);
        var isYoung = WQLevelManager.CurLevel < opensAt;
        LockedObject.Active = isYoung;
        UnLockLevelLabel.Text = $"{opensAt}";
        var isThere = item.Makers.Count > 0;
        (GoButton.Active, CanBuildObject.Active) = (!isYoung && isThere, !isYoung && !isThere);
    }

    [Callable]
    public void OnGoButtonClick()
    {
        var wanted = entry;
        OnTheFarm.Go(() =>
        {
            if (FarmWait.First(wanted.Makers) is { } place)
                QuestHelp.PointAt(place);
            else
                Market.OpenDialog(wanted.jump);
        });
    }

    /// <summary>Fits a picture into the sprite's original size, as cards are reused.</summary>
    private static void Show(Sprite sprite, string? picture, ref Vector2 size)
    {
        if (size == Vector2.Zero)
            size = new Vector2(sprite.Owner.LocalScale.X, sprite.Owner.LocalScale.Y);
        sprite.Owner.LocalScale = new Vector3(size, 1f);
        sprite.SetSpriteToFit(picture);
    }
}
