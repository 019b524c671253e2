/*
 * Lets a caller open a message, fill it and react to its buttons. The static Open methods get the
 * dialog from WQUIManager, set its texts, lay out the buttons and switch to the ready mode; they
 * return null if there is no manager or dialog. Button clicks, and some presses of the back key,
 * go through OnClicked, which finds the callback by the button's index. Awake has to run first,
 * because it sets svdialog. The open messages share openCount, which decides the camera's depth.
 */
namespace Shopvane;

/// <summary>The message dialog of the whole game: title, text, a row of buttons, and a waiting mode.</summary>
public class WQGenericMultifunctionDialog : Component, IHardwareBackButtonHandler
{
    private const float RoomOfTitle = 56f, ScaleOfThree = 0.84f, RoomOfThird = 90f;

    private static int openCount;

    public Label? TitleLabel;
    public Label? DescriptionLabel;
    public SceneObject? Frame;
    public WQButtonCallDelegate[] Buttons = [];
    public Label[] ButtonLabels = [];
    public SceneObject? ButtonAnchorCenter;
    public SceneObject? ButtonAnchorHalfWidthOffset;
    public float PaddingBetweenButtons;
    public WQButtonCallDelegate? CloseButton;
    public SceneObject? Spinner;
    public Sprite? CostIconSprite;

    /// <summary>A picture beside the text, which makes room for it.</summary>
    public Sprite? Picture;
    public SceneObject? TextBesidePicture;

    [Runtime]
    public Action? HardwareBackButtonMessage;

    /// <summary>
    /// Indexed like Buttons, but after SetButtonCallbacks it may be shorter or hold nulls; a button
    /// without an entry just closes the dialog.
    /// </summary>
    private Action?[] buttonCallbacks = [];
    private int activeButtonCount;
    /// <summary>
    /// The frame's width as Awake found it. LayoutButtons starts from it each time, so repeated
    /// layouts don't widen the frame further.
    /// </summary>
    private float usualWidth;
    private string? titleLocKey, bodyLocKey;
    private string[]? actionLocKeys;
    private OrderedMap? replacements;
    private WQDialog svdialog = null!;

    /// <summary>Whether buttons with a callback close the dialog as well.</summary>
    public bool DismissOnAnyButton { get; set; }

    /// <summary>The button that the back key presses; -1 for none.</summary>
    public int HardwareBackButtonIndex { get; set; } = -1;

    public bool DismissOnFocusOutside
    {
        get => svdialog.DismissOnFocusOutside;
        set
        {
            svdialog.DismissOnFocusOutside = value;
            // A scrim that already has the component is left alone, so that one tap isn't handled
            // twice. Setting false leaves the component in place.
            if (value && svdialog.dialogScrim.Alive() is { } scrim && scrim.Get<WQDismissDialogOnTap>() == null)
                WQUIManager.AddDismissDialogOnTap(scrim, Owner, svdialog);
        }
    }

    public bool ShowCloseButton
    {
        get => CloseButton.Alive() is { Owner.ActiveInHierarchy: true };
        set
        {
            if (CloseButton != null)
                CloseButton.Owner.Active = value;
        }
    }

    public static WQGenericMultifunctionDialog? Open(string? titleText, string? bodyText, params string[] actionText) =>
        WQUIManager.Instance?.OpenCustomDialog<WQGenericMultifunctionDialog>()?.SetRawText(titleText, bodyText, actionText).SwitchToReady();

    public static WQGenericMultifunctionDialog? Open(string? titleText, string? bodyText, IconTips? iconTips, params string[] actionText)
    {
        var dialog = Open(titleText, bodyText, actionText);
        dialog?.SetTipIconSprite(iconTips);
        return dialog;
    }

    public static WQGenericMultifunctionDialog? OpenLocalized(string? titleLocKey, string? bodyLocKey, params string[] actionLocKeys)
    {
        var dialog = WQUIManager.Instance?.OpenCustomDialog<WQGenericMultifunctionDialog>();
        dialog?.SetLocKeys(titleLocKey, bodyLocKey, actionLocKeys);
        return dialog?.SwitchToReady();
    }

    public override void Awake()
    {
        svdialog = Get<WQDialog>()!;
        usualWidth = Frame.Alive()?.LocalScale.X ?? 0f;
        buttonCallbacks = new Action?[Buttons.Length];
        for (var i = 0; i < Buttons.Length; i++)
        {
            // The handlers would share the loop variable and, after the loop, pass Buttons.Length;
            // the copy gives each its own index.
            var index = i;
            Buttons[i].Clicked += _ => OnClicked(index);
        }
        // Messages are drawn over everything else until the last one is closed.
        if (openCount++ == 0)
            SetCameraDepth(3f);
    }

    public override void OnDestroy()
    {
        HardwareBackButtonMessage = null;
        if (--openCount == 0)
            SetCameraDepth(2f);
    }

    public WQGenericMultifunctionDialog SetRawText(string? title, string? body, string[] actionText)
    {
        if (TitleLabel != null)
        {
            TitleLabel.Text = title ?? "";
            ShowRibbon(!string.IsNullOrWhiteSpace(title));
        }
        DescriptionLabel.Write(body ?? "");
        // Texts beyond the buttons or labels are dropped: three texts for two buttons give 2. The
        // count must be set before LayoutButtons, which shows and places the buttons by it.
        activeButtonCount = Math.Min(actionText.Length, Math.Min(Buttons.Length, ButtonLabels.Length));
        for (var i = 0; i < activeButtonCount; i++)
            ButtonLabels[i].Text = actionText[i];
        LayoutButtons();
        return this;
    }

    public void SetLocKeys(string? title, string? body, string[] actions)
    {
        (titleLocKey, bodyLocKey, actionLocKeys) = (title, body, actions);
        Localize();
    }

    public void SetLocReplacements(OrderedMap values)
    {
        replacements = values;
        Localize();
    }

    public WQGenericMultifunctionDialog SetButtonCallbacks(Action?[] callbacks)
    {
        buttonCallbacks = callbacks;
        return this;
    }

    /// <summary>
    /// Each call adds a handler to those already there. Null adds none and turns the dismissal off.
    /// </summary>
    public WQGenericMultifunctionDialog SetOutOfBoundsCallback(Action? callback)
    {
        svdialog.DismissedOnTap += callback;
        svdialog.DismissOnFocusOutside = callback != null;
        return this;
    }

    /// <summary>Makes the first button red and the second one green.</summary>
    public void SwapColors()
    {
        // The two looks are exchanged, so a second call brings back the first state. There must be
        // at least two buttons and two labels.
        var (first, second) = (Buttons[0].Owner.Find("Picture")!.Get<Sprite>()!, Buttons[1].Owner.Find("Picture")!.Get<Sprite>()!);
        (first.SpriteName, second.SpriteName) = (second.SpriteName, first.SpriteName);
        (ButtonLabels[0].outline, ButtonLabels[1].outline) = (ButtonLabels[1].outline, ButtonLabels[0].outline);
    }

    public void SetCloseCallback(Action callback)
    {
        if (CloseButton != null)
            CloseButton.OnActivateMethod = _ => callback();
    }

    public WQGenericMultifunctionDialog? SetTipIconSprite(IconTips? iconTips)
    {
        if (iconTips is null)
            return null;
        if (CostIconSprite.Alive() is { } icon && WQUIManager.Instance?.GetAtlasForSpriteName(iconTips.name) is { } atlas)
        {
            icon.AtlasName = atlas.AssetPath;
            icon.SpriteName = iconTips.name;
            icon.Owner.LocalScale = iconTips.scale;
            icon.Owner.LocalPosition = iconTips.pos;
            icon.Owner.Active = true;
        }
        return this;
    }

    public void ShowPicture(string? name)
    {
        if (string.IsNullOrEmpty(name) || Picture == null || DescriptionLabel == null || TextBesidePicture == null)
            return;
        Picture.Owner.Parent!.Active = true;
        Picture.SetSpriteToFit(name);
        // Moving the text by this way and narrowing it by twice as much keeps its far edge, if it
        // is centred on its position: at X 0 and 400 wide, moved to 60, it becomes 280 wide and
        // still ends at 200. A second call finds a way of 0 and leaves the width alone.
        var way = TextBesidePicture.LocalPosition.X - DescriptionLabel.Owner.LocalPosition.X;
        DescriptionLabel.Owner.LocalPosition = TextBesidePicture.LocalPosition;
        DescriptionLabel.width -= 2f * way;
    }

    /// <summary>Changes the pictures of the first buttons, one for each name.</summary>
    public void SetButtonSprites(params string[] spriteNames)
    {
        foreach (var (button, sprite) in Buttons.Zip(spriteNames))
            button.GetInChildren<Sprite>(includeInactive: true).SetSprite(sprite);
    }

    public WQGenericMultifunctionDialog SwitchToReady() => SetMode(buttons: true, spinner: false);

    public WQGenericMultifunctionDialog SwitchToWaiting() => SetMode(buttons: false, spinner: true);

    public WQGenericMultifunctionDialog SwitchToWaitingWithoutSpinner() => SetMode(buttons: false, spinner: false);

    public void Close()
    {
        if (svdialog != null)
            WQUIManager.CloseDialog(Owner, isCancel: false, immediately: true);
    }

    /// <summary>
    /// A button index set by the caller comes first, then HardwareBackButtonMessage, then a lone
    /// button whose click is sure to close the dialog. With two buttons and neither of the first
    /// two set, the key presses nothing and the dialog stays open.
    /// </summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        if (HardwareBackButtonIndex >= 0)
        {
            OnClicked(HardwareBackButtonIndex);
        }
        else if (HardwareBackButtonMessage != null)
        {
            HardwareBackButtonMessage();
            flags.BackButtonEnabled = false;
        }
        else if (activeButtonCount == 1 && (DismissOnAnyButton || buttonCallbacks.ElementAtOrDefault(0) is null))
        {
            // There is nothing to choose, so the key may close the message.
            OnClicked(0);
        }
        else
        {
            flags.ReportDialogDismissed = false;
        }
    }

    /// <summary>Puts the used buttons into a centred row.</summary>
    public void LayoutButtons()
    {
        if (ButtonAnchorCenter.Alive() is not { } center || ButtonAnchorHalfWidthOffset.Alive() is not { } edge)
            return;
        var isCrowded = activeButtonCount > 2;
        center.Parent!.LocalScale = new Vector3(isCrowded ? ScaleOfThree : 1f);
        if (Frame != null)
            Frame.LocalScale = Frame.LocalScale with { X = usualWidth + (isCrowded ? RoomOfThird : 0f) };
        // The edge anchor marks half a button, so twice its offset plus the padding leads from one
        // button to the next: an offset of 90 and a padding of 20 give 200.
        var step = 2f * (edge.LocalPosition - center.LocalPosition) + new Vector3(PaddingBetweenButtons, 0f, 0f);
        for (var i = 0; i < Buttons.Length; i++)
        {
            Buttons[i].Owner.Active = i < activeButtonCount;
            // Centres the row: with a step of 200, two buttons stand at -100 and 100 from the
            // centre, three at -200, 0 and 200.
            Buttons[i].Owner.LocalPosition = center.LocalPosition + step * (i - (activeButtonCount - 1) / 2f);
        }
    }

    /// <summary>Shows or hides the ribbon of the title, and its room in the frame.</summary>
    private void ShowRibbon(bool shown)
    {
        // The changes below are relative, so a ribbon already in the wanted state must stop here,
        // or the frame would grow or shrink again.
        if (TitleLabel!.Owner.Parent is not { } ribbon || ribbon == Owner || ribbon.Active == shown)
            return;
        ribbon.Active = shown;
        if (Frame == null)
            return;
        // A shown title makes the frame 56 higher and moves it up by 28, so the lower edge stays
        // in place if the frame is centred on its position. The close button moves the full 56
        // with the upper edge.
        var more = new Vector3(0f, shown ? RoomOfTitle : -RoomOfTitle, 0f);
        Frame.LocalScale += more;
        Frame.LocalPosition += more / 2f;
        if (CloseButton != null)
            CloseButton.Owner.LocalPosition += more;
    }

    private void Localize()
    {
        // Without action keys there is one button, with the key OK. The replacements go into title
        // and body, but not into the button texts.
        var keys = actionLocKeys is { Length: > 0 } given ? given : ["OK"];
        SetRawText(
            WQGenericDialog.Text(titleLocKey, replacements),
            WQGenericDialog.Text(bodyLocKey, replacements),
            [.. keys.Select(key => WQGenericDialog.Text(key, null) ?? "")]);
    }

    private void OnClicked(int index)
    {
        // Without a callback, the click closes the dialog whatever DismissOnAnyButton says. With
        // one, any closing comes before the callback runs.
        if (buttonCallbacks.ElementAtOrDefault(index) is not { } callback)
        {
            Close();
            return;
        }
        if (DismissOnAnyButton)
            Close();
        callback();
    }

    /// <summary>Shows or hides the buttons. The first one always stays.</summary>
    private WQGenericMultifunctionDialog SetMode(bool buttons, bool spinner)
    {
        Spinner.Show(spinner);
        // Stops at activeButtonCount, so that a return to the ready mode doesn't show unused
        // buttons.
        for (var i = 1; i < activeButtonCount; i++)
            Buttons[i].Owner.Active = buttons;
        return this;
    }

    private static void SetCameraDepth(float depth) => SceneObject.FindActive("Camera")?.Get<Camera>()?.SetDepth(depth);
}
