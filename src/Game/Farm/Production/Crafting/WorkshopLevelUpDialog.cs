namespace Shopvane;

/// <summary>Tells of a workshop's new level, and closes by itself.</summary>
public class WorkshopLevelUpDialog : Component
{
    public WQLocLabel? SummaryLabel;

    /// <summary>Every picture in this group shows the workshop.</summary>
    public SceneObject? IconGroup;

    /// <summary>Seconds until the window closes.</summary>
    public float CloseTime = 3f;

    public Action? DialogDismissed { get; set; }

    public override void Start() => Invoke(nameof(Close), CloseTime);

    /// <param name="workshop">The kind of workshop.</param>
    /// <param name="limit">How many pieces one job can make now.</param>
    /// <param name="picture">What the workshop looks like now; null takes the record's picture.</param>
    public void Setup(ProtoWorkshop workshop, int limit, string? picture = null)
    {
        SummaryLabel.Alive()?.Localize("item", workshop.GetItemTitle(), "count", limit);
        foreach (var icon in IconGroup.Alive()?.GetAllInChildren<Sprite>() ?? [])
            icon.SetSpriteToFit(picture ?? workshop.marketIcon);
    }

    public override void OnDestroy() => DialogDismissed?.Invoke();

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);
}
