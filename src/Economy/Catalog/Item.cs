namespace Economy;

/// <summary>An offer. Members named "original" describe the same offer without its promotion.</summary>
public sealed class Item
{
    public Stereotype Stereotype { get; init; }

    /// <summary>The store's id for the item.</summary>
    public string? Sku { get; init; }

    public string? OriginalSku { get; init; }

    public Price? Price { get; init; }

    /// <summary>The price in the currency of the player's store.</summary>
    public Price? LocalizedPrice { get; private set; }

    public Price? OriginalPrice { get; init; }

    public Price? OriginalLocalizedPrice { get; private set; }

    /// <summary>The service's id for the item.</summary>
    public required string Code { get; init; }

    public string? Name { get; private set; }

    public string? Description { get; private set; }

    /// <summary>False for an item that replaces or withdraws the original with the same code.</summary>
    public bool IsOriginal { get; init; }

    public bool RealPurchaseRequired { get; init; }

    public bool RealPurchaseAvailable { get; init; }

    public bool VirtualPurchaseRequired { get; init; }

    public bool VirtualPurchaseAvailable { get; init; }

    public Category? Category { get; internal set; }

    public string? CategoryCode { get; init; }

    public Campaign? Campaign { get; internal set; }

    public string? CampaignCode { get; init; }

    public string? VariantCode { get; init; }

    public string? VariantName { get; init; }

    public string? VariantDescription { get; init; }

    public IReadOnlyList<string> Tags { get; init; } = [];

    /// <summary>Data that only the game understands.</summary>
    public OrderedMap? XData { get; init; }

    public IReadOnlyList<AccountAdjustmentRecord> Adjustments { get; init; } = [];

    public IReadOnlyList<AccountAdjustmentRecord> OriginalAdjustments { get; init; } = [];

    /// <summary>One price for each currency, in the order of the currencies.</summary>
    public IReadOnlyList<Price>? VirtualPrices { get; init; }

    public IReadOnlyList<Price>? OriginalVirtualPrices { get; init; }

    public bool IsFree { get; init; }

    public bool IsDeleted { get; init; }

    public DateTime UpdatedAt { get; init; }

    public int Priority { get; init; }

    public bool IsPriceFromPaymentSource { get; private set; }

    public bool IsOriginalPriceFromPaymentSource { get; private set; }

    public Price? GetVirtualPrice(string currencyCode) => VirtualPrices?.FirstOrDefault(price => price.CurrencyCode == currencyCode);

    public Price? GetOriginalVirtualPrice(string currencyCode) => OriginalVirtualPrices?.FirstOrDefault(price => price.CurrencyCode == currencyCode);

    public List<AccountAdjustmentRecord> GetCurrencyAdjustments() => [.. Adjustments.Where(static one => one.IsCurrencyAdjustment())];

    public List<AccountAdjustmentRecord> GetGoodAdjustments() => [.. Adjustments.Where(static one => one.IsGoodAdjustment())];

    public long GetAdjustmentAmount(string code) => AmountOf(Adjustments, code);

    public long GetOriginalAdjustmentAmount(string code) => AmountOf(OriginalAdjustments, code);

    public void SetLocalizedNameFromPaymentSource(string localizedName) => Name = localizedName;

    public void SetLocalizedDescriptionFromPaymentSource(string localizedDescription) => Description = localizedDescription;

    public void SetLocalizedPriceFromPaymentSource(Price price) => (LocalizedPrice, IsPriceFromPaymentSource) = (price, true);

    public void SetLocalizedPriceFromPaymentSource(string price)
    {
        if (LocalizedPrice is { } known)
            SetLocalizedPriceFromPaymentSource(known with { DisplayPrice = price });
    }

    public void SetOriginalLocalizedPriceFromPaymentSource(Price price) => (OriginalLocalizedPrice, IsOriginalPriceFromPaymentSource) = (price, true);

    public void SetOriginalLocalizedPriceFromPaymentSource(string price)
    {
        if (OriginalLocalizedPrice is { } known)
            SetOriginalLocalizedPriceFromPaymentSource(known with { DisplayPrice = price });
    }

    public override string ToString() => DictionaryUtils.Print(ToDictionary());

    public OrderedMap ToDictionary()
    {
        var saved = new OrderedMap
        {
            ["class"] = "item",
            ["stereotype"] = $"{Stereotype}",
            ["sku"] = Sku,
            ["originalSku"] = OriginalSku,
            ["price"] = Price?.ToDictionary(),
            ["localizedPrice"] = LocalizedPrice?.ToDictionary(),
            ["originalPrice"] = OriginalPrice?.ToDictionary(),
            ["originalLocalizedPrice"] = OriginalLocalizedPrice?.ToDictionary(),
            ["code"] = Code,
            ["name"] = Name,
            ["description"] = Description,
            ["original"] = IsOriginal,
            ["realPurchaseRequired"] = RealPurchaseRequired,
            ["realPurchaseAvailable"] = RealPurchaseAvailable,
            ["virtualPurchaseRequired"] = VirtualPurchaseRequired,
            ["virtualPurchaseAvailable"] = VirtualPurchaseAvailable,
            ["category"] = Category?.ToString(),
            ["categoryCode"] = CategoryCode,
            ["campaignCode"] = CampaignCode,
            ["variantCode"] = VariantCode,
            ["variantName"] = VariantName,
            ["variantDescription"] = VariantDescription,
            ["xData"] = XData,
            ["tags"] = Tags.ToList(),
            ["adjustments"] = Adjustments.Select(static one => one.ToDictionary()).ToList(),
            ["originalAdjustments"] = OriginalAdjustments.Select(static one => one.ToDictionary()).ToList(),
        };
        if (VirtualPrices is not null)
            saved["virtualPrices"] = VirtualPrices.Select(static price => price.ToDictionary()).ToList();
        if (OriginalVirtualPrices is not null)
            saved["originalVirtualPrices"] = OriginalVirtualPrices.Select(static price => price.ToDictionary()).ToList();
        saved["free"] = IsFree;
        saved["deleted"] = IsDeleted;
        saved["updatedAt"] = DateUtils.DateToISO8601(UpdatedAt);
        saved["priority"] = Priority;
        saved["priceFromPaymentSource"] = IsPriceFromPaymentSource;
        saved["originalPriceFromPaymentSource"] = IsOriginalPriceFromPaymentSource;
        return saved;
    }

    /// <exception cref="ArgumentException">The stereotype is unknown.</exception>
    public static Item FromDictionary(OrderedMap saved) => new()
    {
        Stereotype = Enum.Parse<Stereotype>(saved.GetString("stereotype") ?? ""),
        Sku = saved.GetString("sku"),
        OriginalSku = saved.GetString("originalSku"),
        Price = Economy.Price.FromDictionary(saved.GetDictionary("price")),
        LocalizedPrice = Economy.Price.FromDictionary(saved.GetDictionary("localizedPrice")),
        OriginalPrice = Economy.Price.FromDictionary(saved.GetDictionary("originalPrice")),
        OriginalLocalizedPrice = Economy.Price.FromDictionary(saved.GetDictionary("originalLocalizedPrice")),
        Code = saved.GetString("code") ?? "",
        Name = saved.GetString("name"),
        Description = saved.GetString("description"),
        IsOriginal = saved.GetBool("original"),
        RealPurchaseRequired = saved.GetBool("realPurchaseRequired"),
        RealPurchaseAvailable = saved.GetBool("realPurchaseAvailable"),
        VirtualPurchaseRequired = saved.GetBool("virtualPurchaseRequired"),
        VirtualPurchaseAvailable = saved.GetBool("virtualPurchaseAvailable"),
        CategoryCode = saved.GetString("categoryCode"),
        CampaignCode = saved.GetString("campaignCode"),
        VariantCode = saved.GetString("variantCode"),
        VariantName = saved.GetString("variantName"),
        VariantDescription = saved.GetString("variantDescription"),
        XData = saved.GetDictionary("xData"),
        Tags = [.. saved.GetList("tags")?.OfType<string>() ?? []],
        Adjustments = saved.GetRecords("adjustments", AccountAdjustmentRecord.FromDictionary),
        OriginalAdjustments = saved.GetRecords("originalAdjustments", AccountAdjustmentRecord.FromDictionary),
        VirtualPrices = PricesOf(saved, "virtualPrices"),
        OriginalVirtualPrices = PricesOf(saved, "originalVirtualPrices"),
        IsFree = saved.GetBool("free"),
        IsDeleted = saved.GetBool("deleted"),
        UpdatedAt = DateUtils.DateFromISO8601(saved.GetString("updatedAt")),
        Priority = saved.GetInt("priority"),
        IsPriceFromPaymentSource = saved.GetBool("priceFromPaymentSource"),
        IsOriginalPriceFromPaymentSource = saved.GetBool("originalPriceFromPaymentSource"),
    };

    /// <summary>Reads an item as the service sends it; null when it has no code.</summary>
    internal static Item? Parse(OrderedMap data, bool isOriginal, IReadOnlyList<string> currencyCodes)
    {
        if (data.GetString("item_code") is not { Length: > 0 } code)
            return null;
        return new Item
        {
            Sku = data.GetString("processor_sku"),
            OriginalSku = data.GetString("original_processor_sku"),
            Stereotype = Parser.GetStereotype(data.GetString("stereotype")),
            Code = code,
            Name = data.GetString("name"),
            Description = data.GetString("description"),
            CategoryCode = data.GetString("category_code"),
            CampaignCode = data.GetString("campaign_code"),
            VariantCode = data.GetString("variant_code"),
            VariantName = data.GetString("variant_name"),
            VariantDescription = data.GetString("variant_description"),
            UpdatedAt = data.GetDateTime("updated_at"),
            RealPurchaseRequired = data.GetBool("real_purchase_required"),
            RealPurchaseAvailable = data.GetBool("real_purchase_available"),
            VirtualPurchaseRequired = data.GetBool("virtual_purchase_required"),
            VirtualPurchaseAvailable = data.GetBool("virtual_purchase_available"),
            IsFree = data.GetBool("free"),
            Priority = data.OptInt("priority", 0),
            IsDeleted = data.OptDateTime("deleted_at", DateTime.MinValue) != DateTime.MinValue,
            Price = Parser.ParseIAPPrice(data, "unit_price"),
            OriginalPrice = Parser.ParseIAPPrice(data, "original_unit_price"),
            LocalizedPrice = Parser.ParseIAPPrice(data, "localized_unit_price"),
            OriginalLocalizedPrice = Parser.ParseIAPPrice(data, "original_localized_unit_price"),
            VirtualPrices = Parser.ParseVirtualPrices(data, "virtual_prices", currencyCodes),
            OriginalVirtualPrices = Parser.ParseVirtualPrices(data, "original_virtual_prices", currencyCodes),
            Adjustments = Parser.ParseAdjustments(data, currencyCodes),
            OriginalAdjustments = Parser.ParseAdjustments(data, currencyCodes, "original_"),
            Tags = data.GetStringList("tags") ?? [],
            XData = data.GetDictionary("x_data"),
            IsOriginal = isOriginal,
        };
    }

    private static long AmountOf(IEnumerable<AccountAdjustmentRecord> adjustments, string code) =>
        adjustments.FirstOrDefault(one => one.Code == code)?.GetAmountPlusOrMinus() ?? 0;

    private static List<Price>? PricesOf(OrderedMap saved, string key) =>
        saved.ContainsKey(key) ? saved.GetRecords(key, Economy.Price.FromDictionary) : null;
}
