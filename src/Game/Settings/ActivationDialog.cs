namespace Shopvane;

/// <summary>The buttons of a game menu: about, help, leave.</summary>
public class ActivationDialog : Component
{
    public WQDialog? aboutDialog;

    /// <summary>The dialog for gift codes.</summary>
    public WQDialog? ActivationTemplate;

    [Callable]
    public void AboutButton() => Open(GameAboutDialog.About);

    [Callable]
    public void HelpButton() => Open(GameAboutDialog.Help);

    [Callable]
    public static void exitGame() => PaymentSDK.exitGame();

    /// <summary>Opens the dialog for gift codes one frame later, when the tap that led here is over.</summary>
    [Callable]
    public void OpenAct() => Invoke(nameof(OpenActivation), 0f);

    [Callable]
    public void OpenActivation()
    {
        WQUIManager.Instance?.QueueOrOpenDialog(ActivationTemplate, isQueued: false);
        ForcedQuestFlowState.ActionSatisfied();
    }

    private void Open(int type) => WQUIManager.Instance?.OpenDialog(aboutDialog)?.Get<GameAboutDialog>()?.Setup(type);
}
