/*
 * Fills a timed notice with a description, an optional custom text and icon, and a button that
 * runs a callback once. Awake publishes the newest notice as Instance and finds the description
 * label, so the setters have something to write to afterwards. Parts that the template lacks are
 * skipped by the setters without an error.
 */
namespace Shopvane;

/// <summary>A line of text, with a picture if wanted.</summary>
public class InfoToaster : TimedToaster
{
    [Authored]
    private Label? _descriptionLabel;

    [Authored]
    private Label? _buyButtonLabel;

    public SceneObject? CustomTextGroup;
    public Label? CustomTextLabel;
    public SceneObject? CustomIconGroup;
    public Sprite? CustomIcon;

    private Action? _callback;
    private bool _clicked;

    /// <summary>The latest one; features ask before they queue a second.</summary>
    public static InfoToaster? Instance { get; private set; }

    public string Description
    {
        get => _descriptionLabel?.Text ?? "";
        set
        {
            if (_descriptionLabel != null)
                _descriptionLabel.Text = value;
        }
    }

    /// <summary>A text of the package "Dialogs" by its key; an empty key shows none.</summary>
    public string CustomText
    {
        set
        {
            // The value is a key, not the text itself; a key without a translation leaves the
            // label empty, though its group still shows.
            if (CustomTextLabel != null)
                CustomTextLabel.Text = value.Length == 0 ? "" : VLoc.T("Dialogs", value) ?? "";
            if (CustomTextGroup != null)
                CustomTextGroup.Active = value.Length > 0;
        }
    }

    public string BuyText
    {
        set
        {
            if (_buyButtonLabel != null)
                _buyButtonLabel.Text = value;
        }
    }

    public Action? Callback
    {
        set => _callback = value;
    }

    public override void Awake()
    {
        base.Awake();
        Instance = this;
        // Searched for by name only when the template has not assigned the label.
        _descriptionLabel ??= Owner.FindDeep("Description")?.Get<Label>();
    }

    public override void OnDestroy() => Instance = null;

    public void SetCustomIcon(string? name)
    {
        if (CustomIconGroup == null)
            return;
        // Null or empty hides the whole group, and the sprite is then left untouched.
        CustomIconGroup.Active = !string.IsNullOrEmpty(name);
        if (string.IsNullOrEmpty(name) || CustomIcon == null || WQUIManager.Instance?.GetAtlasForSpriteName(name) is not { } atlas)
            return;
        CustomIcon.AtlasName = atlas.AssetPath;
        CustomIcon.SpriteName = name;
        CustomIcon.FitInto(38f);
    }

    [Callable]
    public void OnBuyButtonClick()
    {
        if (_clicked)
            return;
        // Set before the callback runs, so that further clicks, even one caused by the callback
        // itself, do nothing.
        _clicked = true;
        _callback?.Invoke();
        Leave();
    }
}
