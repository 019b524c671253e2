namespace Shopvane;

/// <summary>A place on the map.</summary>
public class MapPin : Component
{
    private const float Pale = 0.45f;

    /// <summary>The size of a place where nothing waits, on a crowded map.</summary>
    private const float Quiet = 0.7f, QuietTitle = 0.87f;

    public Sprite picture;
    public Label title;

    /// <summary>A few words below the name.</summary>
    public Label note;

    /// <summary>For a place that is still closed: the level that opens it.</summary>
    public Sprite levelSign;
    public Label level;

    /// <summary>Shown when something can be collected there.</summary>
    public SceneObject bubble;
    public Sprite sign;

    private HudEntry entry;

    /// <param name="isCrowded">Whether there are so many places that only those should be large where something waits.</param>
    public void Setup(HudEntry place, bool isCrowded)
    {
        entry = place;
        Owner.Name = place.Name;
        bubble.Active = place.IsOpen && place.Waiting?.Invoke() > 0;
        picture.SetSpriteToFit(place.Drawing ?? place.Sign);
        title.Key = place.Text;
        if (isCrowded && !bubble.Active)
            (picture.Owner.LocalScale, title.Owner.LocalScale) = (picture.Owner.LocalScale * Quiet, title.Owner.LocalScale * QuietTitle);
        title.Owner.LocalPosition = title.Owner.LocalPosition with { Y = -picture.Owner.LocalScale.Y / 2f - 12f };
        sign.SetSpriteToFit(place.Sign);
        note.Owner.LocalPosition = title.Owner.LocalPosition - new Vector3(0f, 19f, 0f);
        note.Text = place.IsOpen ? place.Note?.Invoke() ?? "" : "";
        levelSign.Owner.Parent!.Active = !place.IsOpen;
        if (place.IsOpen)
            return;
        picture.Alpha = Pale;
        levelSign.SetSpriteToFit(place.LevelSign);
        level.Text = $"{place.OpensAt}";
    }

    [Callable]
    public void OnClick()
    {
        if (!entry.IsOpen)
        {
            OpenEntryOnTap.TellClosed(entry);
            return;
        }
        WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner, immediately: true);
        entry.Open();
    }
}
