namespace Shopvane;

/// <summary>A button's face with several pictures, of which one is shown.</summary>
public class WQToggleButtonIcon : Component
{
    public SceneObject?[] Icons = [];

    /// <summary>Somebody wants these pictures shown or away.</summary>
    public static event Action<bool>? ToggleIcon;

    public static void PressButton(bool show) => ToggleIcon?.Invoke(show);

    /// <summary>A picture that doesn't exist changes nothing.</summary>
    public void SetActiveIconIndex(int index)
    {
        if (index < 0 || index >= Icons.Length)
            return;
        for (var i = 0; i < Icons.Length; i++)
            Icons[i].Show(i == index);
    }

    public void ToggleIconsVisible(bool visible)
    {
        foreach (var icon in Icons)
            icon.Show(visible);
    }
}
