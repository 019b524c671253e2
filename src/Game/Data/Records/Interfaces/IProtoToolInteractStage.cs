namespace Shopvane;

/// <summary>A stage that ends when the player uses a tool on the object.</summary>
public interface IProtoToolInteractStage : IProtoObjectStage
{
    int costAmount { get; set; }

    /// <summary>The tool that one use takes.</summary>
    string? costType { get; set; }

    string? onTapToolCompleteSound { get; set; }

    string? onTapToolInteractSound { get; set; }
}
