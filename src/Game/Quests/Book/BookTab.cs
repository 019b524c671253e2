namespace Shopvane;

/// <summary>A tab of the book.</summary>
public class BookTab : Component
{
    public SceneObject on, off;
    public Sprite icon;
    public Label title;
    public WQAlertBadge badge;

    private HudEntry entry;

    public void Setup(HudEntry page, bool isOpen)
    {
        entry = page;
        Owner.Name = page.Name;
        (on.Active, off.Active) = (isOpen, !isOpen);
        // The open tab lies in front of the book's edge, the others behind it.
        Owner.LocalPosition = Owner.LocalPosition with { Z = isOpen ? -1f : 0f };
        icon.SetSpriteToFit(page.Sign);
        title.Key = page.Text;
        badge.UpdateNumAlerts(isOpen ? 0 : page.Waiting?.Invoke() ?? 0);
    }

    [Callable]
    public void OnClick() => GetInParents<BookPages>()!.TurnTo(entry);
}
