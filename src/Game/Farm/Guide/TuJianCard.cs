namespace Shopvane;

/// <summary>A good, and what brings it forth.</summary>
public class TuJianCard : Component
{
    public Sprite iconSprite;
    public Label iconName;
    public Sprite iconSprite2;
    public Label iconName2;
    public Label coinLable, expLabel;

    /// <summary>What orders pay for it. Materials are found, and nobody buys them.</summary>
    public SceneObject pay;

    /// <summary>Leads there.</summary>
    public SceneObject GoButton;

    /// <summary>Shown while the player is too young for it.</summary>
    public SceneObject LockedObject;

    public Label UnLockLevelLabel;

    /// <summary>Leads into the build store while there is none.</summary>
    public SceneObject CanBuildObject;

    private TuJianItem entry = null!;
    private Vector2 iconSize, sourceSize;

    [Runtime] public string ItemId => entry.id;

    /// <summary>What of the three is shown.</summary>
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
        var isYoung = WQLevelManager.CurLevel < (source?.levelUnlock ?? 0);
        LockedObject.Active = isYoung;
        UnLockLevelLabel.Text = $"{source?.levelUnlock ?? 0}";
        var isThere = item.FindInWorld() != null;
        (GoButton.Active, CanBuildObject.Active) = (!isYoung && isThere, !isYoung && !isThere);
    }

    [Callable]
    public void OnGoButtonClick()
    {
        var wanted = entry;
        OnTheFarm.Go(() =>
        {
            if (wanted.FindInWorld() is { } place)
                QuestHelp.PointAt(place);
            else
                Market.OpenDialog(wanted.jump);
        });
    }

    /// <summary>Cards are used again: each picture gets the whole place.</summary>
    private static void Show(Sprite sprite, string? picture, ref Vector2 size)
    {
        if (size == Vector2.Zero)
            size = new Vector2(sprite.Owner.LocalScale.X, sprite.Owner.LocalScale.Y);
        sprite.Owner.LocalScale = new Vector3(size, 1f);
        sprite.SetSpriteToFit(picture);
    }
}
