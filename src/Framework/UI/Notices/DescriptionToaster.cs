namespace Shopvane;

/// <summary>The base of notices with a line of text. They can also have a picture, a second line and a button.</summary>
public abstract class DescriptionToaster : TimedToaster
{
    private const float SlideAndLook = 1f, LetterSeconds = 0.05f;
    private const char FirstOfEast = '\u2E80';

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

    /// <summary>Seconds that it takes to read the text. A Chinese character counts as three letters.</summary>
    protected override float ReadingSeconds => SlideAndLook + LetterSeconds * Description.Sum(static letter => letter < FirstOfEast ? 1f : 3f);

    public string Description
    {
        get => _descriptionLabel.Alive()?.Text ?? "";
        set
        {
            _descriptionLabel.Write(value);
        }
    }

    /// <summary>A second line: the key of a text in the package "Dialogs", or empty for none.</summary>
    public string CustomText
    {
        set
        {
            CustomTextLabel.Write(value.Length == 0 ? "" : VLoc.T("Dialogs", value));
            CustomTextGroup.Show(value.Length > 0);
        }
    }

    public string BuyText
    {
        set
        {
            _buyButtonLabel.Write(value);
        }
    }

    public Action? Callback
    {
        set => _callback = value;
    }

    public override void Awake()
    {
        base.Awake();
        _descriptionLabel ??= Owner.FindDeep("Description")?.Get<Label>();
    }

    public void SetCustomIcon(string? name)
    {
        if (CustomIconGroup == null)
            return;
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
        _clicked = true;
        _callback?.Invoke();
        Leave();
    }
}
