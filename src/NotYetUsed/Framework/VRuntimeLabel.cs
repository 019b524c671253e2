namespace Shopvane;

/// <summary>Shows a value that the servers can change while the game runs.</summary>
public class VRuntimeLabel : Component
{
    public Label? Label;
    public string VRuntimeKey = "";

    public override void Update() => UpdateLabel();

    public void UpdateLabel()
    {
        if (Label != null && VRuntimeKey.Length > 0)
            Label.Text = $"{WQVRuntime.Current.GetValueOrDefault(VRuntimeKey)}";
    }
}
