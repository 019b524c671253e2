namespace Shopvane;

/// <summary>One prize of a lucky machine: its class, its picture and its name.</summary>
public class LuckDrawRewardItem : Component
{
    /// <summary>The class of which this place shows an example.</summary>
    public LuckDrawClassification shownClass;

    public Sprite titleBg, icon;
    public Label titleLabel, nameLabel;

    /// <summary>Describes the prize, where there is room for that.</summary>
    public Label? descLabel;

    /// <summary>Shines behind prizes that are rare or super rare.</summary>
    public SceneObject? glow;

    /// <summary>The prize's frame, golden if it is super rare.</summary>
    public Sprite? card;

    /// <summary>"common", "rare" or "super", as in the names of pictures and texts.</summary>
    public static string NameOf(LuckDrawClassification rarity) => rarity switch
    {
        LuckDrawClassification.SuperRare => "super",
        LuckDrawClassification.Rare => "rare",
        _ => "common",
    };

    public void Show(LuckDrawCategoryConf prize)
    {
        var rarity = NameOf(prize.classification);
        MarketTools.GetIcon(prize.category, $"{prize.commodityID}", out var name, out var picture, out _);
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>($"{prize.commodityID}") is { } item)
            name = item.GetItemTitle();
        titleBg.SpriteName = "class-" + rarity;
        titleLabel.Text = GameText.Of("luck_" + rarity);
        if (prize.category == CommodityCategory.Inventory)
        {
            var currency = WQProtoDatabase.GetSetting($"{prize.commodityID}")!;
            (name, picture) = (Prize.TextOf(currency, prize.amount), Prize.PictureOf(currency, prize.amount));
        }
        icon.SetSpriteToFit(picture);
        nameLabel.Text = prize.category switch
        {
            CommodityCategory.Goods => VLoc.T2("Dialogs", "Luck_Licence", "goods", name) ?? "",
            CommodityCategory.Inventory => name,
            _ => prize.amount > 1 ? $"{LocaleFormatter.formatNumber(prize.amount)} × {name}" : name,
        };
        descLabel.Write(OfUseLater(prize) ?? GameText.Of(prize.desc ?? ""));
        glow.Show(prize.classification != LuckDrawClassification.Common);
        if (card != null)
            card.SpriteName = prize.classification == LuckDrawClassification.SuperRare ? "card-selected" : "card";
    }

    /// <summary>Tells from which praise level on a prize is of use; null if it is already.</summary>
    private static string? OfUseLater(LuckDrawCategoryConf prize)
    {
        var (place, line) = prize.category switch
        {
            CommodityCategory.Decoration => ("Decorate", "Luck_DecorateFrom"),
            CommodityCategory.Inventory when prize.name == "YJ_A" => ("Factory", "Luck_NotesFrom"),
            _ => default,
        };
        return place is not null && HudEntry.Find(place, HudPlace.Market) is { IsOpen: false } locked
            ? VLoc.T2("Dialogs", line, "level", $"{locked.OpensAt}") : null;
    }
}
