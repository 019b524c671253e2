namespace Economy;

/// <summary>Everything that the service says about its shop, whoever the player is.</summary>
public sealed record ShopData(Catalog Catalog, IReadOnlyList<Currency> Currencies, IReadOnlyList<Good> Goods, GameConfigData GameConfig)
{
    public static ShopData Empty => new(new Catalog(), [], [], GameConfigData.Empty);

    /// <summary>In the order in which amounts are listed.</summary>
    public List<string> CurrencyCodes { get; } = [.. Currencies.Select(static one => one.Code)];

    /// <summary>The service only sends what is newer than this. The minimum date asks for everything.</summary>
    public DateTime CatalogTimestamp { get; init; }

    public DateTime GoodsTimestamp { get; init; }

    /// <summary>Adds the news of an answer. Goods and items only count when the answer has a date for them.</summary>
    public ShopData With(OrderedMap data)
    {
        var next = this with { GameConfig = Parser.ParseGameConfig(data) ?? GameConfig };
        if (Parser.ParseCurrencies(data) is { Count: > 0 } currencies)
            next = new ShopData(Catalog, currencies, Goods, next.GameConfig) { CatalogTimestamp = CatalogTimestamp, GoodsTimestamp = GoodsTimestamp };
        if (data.OptDateTime("last_goods_timestamp", DateTime.MinValue) is var goodsAt && goodsAt != DateTime.MinValue)
        {
            var goods = new OrderedDictionary<string, Good>();
            foreach (var good in (data.GetBool("force_update_goods") ? [] : Goods).Concat(Parser.ParseGoods(data)))
                goods[good.Code] = good;
            next = next with { Goods = [.. goods.Values], GoodsTimestamp = goodsAt };
        }
        if (data.GetDateTime("last_items_timestamp") is var itemsAt && itemsAt != DateTime.MinValue)
        {
            var catalog = Parser.ParseCatalog(data, next.CurrencyCodes);
            next = next with { Catalog = data.GetBool("force_update_items") ? catalog : Catalog.Combine(catalog), CatalogTimestamp = itemsAt };
        }
        return next;
    }

    public OrderedMap ToDictionary(string language) => new()
    {
        ["languageInfo"] = language,
        ["catalogTimestamp"] = DateUtils.DateToISO8601(CatalogTimestamp),
        ["goodsTimestamp"] = DateUtils.DateToISO8601(GoodsTimestamp),
        ["catalog"] = Catalog.ToDictionary(),
        ["currencies"] = Currencies.Select(static one => one.ToDictionary()).ToList(),
        ["goods"] = Goods.Select(static one => one.ToDictionary()).ToList(),
        ["gameConfig"] = GameConfig.ToDictionary(),
    };

    /// <param name="language">The player's language. A shop that was stored in another language is used until the service has sent it again.</param>
    public static ShopData FromDictionary(OrderedMap saved, string language)
    {
        var isCurrent = saved.GetString("languageInfo") == language;
        return new ShopData(
            Catalog.FromDictionary(saved.GetDictionary("catalog") ?? []),
            saved.GetRecords("currencies", Currency.FromDictionary),
            saved.GetRecords("goods", Good.FromDictionary),
            Parser.ParseGameConfig(saved.GetDictionary("gameConfig")) ?? GameConfigData.Empty)
        {
            CatalogTimestamp = isCurrent ? saved.GetDateTime("catalogTimestamp") : DateTime.MinValue,
            GoodsTimestamp = isCurrent ? saved.GetDateTime("goodsTimestamp") : DateTime.MinValue,
        };
    }
}
