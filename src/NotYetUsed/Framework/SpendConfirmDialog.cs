/*
 * Fills a confirmation window with three texts and routes its two buttons, and a tap outside, to
 * callbacks that the opener supplies. Awake has to run before SetCancelCallback, which writes to
 * the dialog found there.
 */
namespace Shopvane;

/// <summary>Asks before something is spent.</summary>
public class SpendConfirmDialog : Component
{
    public Label? Title, Body, ButtonLabel;
    public WQButtonCallDelegate ConfirmButton, CloseButton;

    private WQDialog _dialog = null!;
    private Action? cancel;

    public override void Awake()
    {
        _dialog = Get<WQDialog>()!;
        // Reads the field only when the tap comes, so a later SetCancelCallback takes effect
        // without subscribing again.
        _dialog.DismissedOnTap += () => cancel?.Invoke();
    }

    public void Setup(string title, string body, string buttonText)
    {
        Title.Write(title);
        Body.Write(body);
        ButtonLabel.Write(buttonText);
    }

    public void SetConfirmCallback(Action callback) => ConfirmButton.OnActivateMethod = _ => callback();

    /// <summary>Sets what cancelling does. Without it, a tap beside the question doesn't close it.</summary>
    public void SetCancelCallback(Action? callback)
    {
        cancel = callback;
        _dialog.DismissOnFocusOutside = callback != null;
        CloseButton.OnActivateMethod = callback is null ? null : _ => callback();
    }
}
