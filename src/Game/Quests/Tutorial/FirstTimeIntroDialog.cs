namespace Shopvane;

/// <summary>In a small window over somebody whom the player meets for the first time: who it is, and a button that goes on.</summary>
public class FirstTimeIntroDialog : Component
{
    public Sprite? Icon;
    public Label? NameLabel, DescriptionLabel;
    public ButtonSetFlag? ButtonSetFlag;
    public WQButtonCallDelegate? Button;

    private Action? _closeAction;

    /// <param name="flagName">The button sets it: then they know each other.</param>
    /// <param name="callback">What comes next.</param>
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
