namespace Shopvane;

/// <summary>Counts the letters on the button that leads to them.</summary>
public class MailAlert : Component
{
    public SceneObject alert;
    public Label number;

    public override void Awake()
    {
        MailSystemServerManager.MailsChanged += Show;
        Show();
    }

    public override void OnDestroy() => MailSystemServerManager.MailsChanged -= Show;

    private void Show()
    {
        var count = MailSystemServerManager.Instance?.lstMailDatas.Count ?? 0;
        alert.Active = count > 0;
        number.Text = $"{count}";
    }
}
