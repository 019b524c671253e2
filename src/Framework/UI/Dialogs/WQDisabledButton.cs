/*
 * Keeps a button's tap area and its look in step: setting ButtonEnabled switches the collider and
 * then swaps the backgrounds through BackgroundEnabled. Setting BackgroundEnabled alone changes
 * the look and leaves the collider as it is.
 */
namespace Shopvane;

/// <summary>A button that looks different when it is disabled.</summary>
public class WQDisabledButton : Component
{
    public SceneObject? EnabledBackground;
    public SceneObject? DisabledBackground;
    public BoxCollider? buttonCollider;

    private bool _enabled = true;

    public bool ButtonEnabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (buttonCollider != null)
                buttonCollider.Enabled = value;
            BackgroundEnabled = value;
        }
    }

    public bool BackgroundEnabled
    {
        set
        {
            EnabledBackground.Show(value);
            DisabledBackground.Show(!value);
        }
    }
}
