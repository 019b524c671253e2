namespace Shopvane;

/// <summary>The farm's letters, as a button that is there while there are any.</summary>
public class ClickOpenMail : Component
{
    public Label number;

    public override void Awake()
    {
        LocalMail.Changed += Show;
        Show();
    }

    public override void OnDestroy() => LocalMail.Changed -= Show;

    [Callable]
    public void OnClick() => TapOpenMail.OpenDialog();

    private void Show()
    {
        Owner.Active = LocalMail.Count > 0;
        number.Text = LocalMail.Count.ToString();
    }
}
