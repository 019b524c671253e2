namespace Shopvane;

/// <summary>News of somebody special who can come to the farm from now on: a prized animal, or a farm hand with a name.</summary>
public sealed class PremiumMotdPanel : DialogMOTD
{
    public Label TitleLabel;
    public SceneObject Visual;

    /// <summary>Places for what a farm hand brings along.</summary>
    public Sprite[] SpecialItems = [];

    private string Item => MotdData?.marketItemId ?? "Cow_Prized_01";

    public override void Start()
    {
        TitleLabel.Text = WQProtoDatabase.GetDataByTypeAndId<ProtoData>(Item)?.GetItemTitle() ?? "";
        UIHelper.AttachVisual(Visual, Item);
        ShowSpecialItems(SpecialItems, WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(Item));
    }

    internal static void ShowSpecialItems(Sprite[] places, ProtoHero? hero)
    {
        var items = hero?.specialItems ?? [];
        for (var i = 0; i < places.Length; i++)
        {
            places[i].Owner.Active = i < items.Length;
            if (i < items.Length)
                places[i].SetSpriteToFit(ItemManager.Instance?.GetItem(items[i])?.icon);
        }
    }

    public override void OnClick()
    {
        var item = Item;
        ClosePanel();
        Market.OpenDialog(item);
    }
}
