namespace Shopvane;

/// <summary>News of somebody special who can come to the farm from now on: a prized animal, or a farm hand with a name.</summary>
public sealed class PremiumMotdPanel : DialogMOTD
{
    public Label TitleLabel;
    public SceneObject Visual;

    private string Item => MotdData?.marketItemId ?? "Cow_Prized_01";

    public override void Start()
    {
        TitleLabel.Text = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(Item)?.GetItemTitle() ?? "";
        UIHelper.AttachVisual(Visual, Item);
    }

    public override void OnClick()
    {
        var item = Item;
        ClosePanel();
        Market.OpenDialog(item);
    }
}
