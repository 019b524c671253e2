namespace Shopvane;

/// <summary>One of the things that a friend took.</summary>
public class HaoYouBangZhuTiao1 : Component
{
    public Sprite icon;
    public Label shuliang;

    public void Setup(string item, int count)
    {
        icon.SetSpriteToFit(Currency.IconOf(item));
        shuliang.Text = $"−{count}";
    }
}
