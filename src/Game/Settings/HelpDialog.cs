namespace Shopvane;

/// <summary>Lists the keys and explains how the game is played.</summary>
public class HelpDialog : Component
{
    public Label words;

    public override void Start() => words.Text = PaymentSDK.gethelp().Replace(@"\n", "\n");
}
