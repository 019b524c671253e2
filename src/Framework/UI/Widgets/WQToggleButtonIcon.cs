namespace Shopvane;

/// <summary>The face of a button, which shows one of several pictures.</summary>
public class WQToggleButtonIcon : Component
{
    public SceneObject?[] Icons = [];

    /// <summary>Raised to show or hide such pictures.</summary>
    public static event Action<bool>? ToggleIcon;

    public static void PressButton(bool show) => ToggleIcon?.Invoke(show);

    /// <summary>Shows one of the pictures. An index without a picture is ignored.</summary>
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
