namespace Shopvane;

/// <summary>In a small window over somebody whom the player meets for the first time: who it is, and a button that goes on.</summary>
public class FirstTimeIntroDialog : Component
{
    public Sprite? Icon;
    public Label? NameLabel, DescriptionLabel;
    public ButtonSetFlag? ButtonSetFlag;
    public WQButtonCallDelegate? Button;

    private Action? _closeAction;

    /// <param name="flagName">The flag that the button sets, so that the introduction comes only once.</param>
    /// <param name="callback">Runs when the player goes on.</param>
    public void Setup(string name, string description, string? iconName, string flagName, Action? callback)
    {
        NameLabel.Write(name);
        DescriptionLabel.Write(description);
        Icon.SetSpriteToFit(iconName);
        if (ButtonSetFlag != null)
            ButtonSetFlag.FlagName = flagName;
        if (Button != null)
            Button.OnActivateMethod = OnAction;
        _closeAction = callback;
    }

    public void OnAction(WQButtonCallDelegate dispatchingComponent)
    {
        if (_closeAction is not { } next)
            return;
        next();
        PickWindowManager.Instance?.ShutdownPickWindow();
    }
}
