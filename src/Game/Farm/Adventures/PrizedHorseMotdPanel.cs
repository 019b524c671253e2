namespace Shopvane;

/// <summary>News of a prized animal that can be had from now on.</summary>
public class PrizedHorseMotdPanel : DialogMOTD
{
    public Label NameLabel;
    public SceneObject AnimalAnchor;

    private string Item => MotdData?.marketItemId ?? "Cow_Prized_01";

    public override void Start()
    {
        NameLabel.Text = WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(Item)?.GetItemTitle() ?? "";
        UIHelper.AttachVisual(AnimalAnchor, Item);
    }

    public override void OnClick()
    {
        var item = Item;
        ClosePanel();
        Market.OpenDialog(item);
    }
}
