namespace Shopvane;

/// <summary>A stage that ends when the player uses a tool.</summary>
public interface IProtoToolInteractStage : IProtoObjectStage
{
    /// <summary>How many tools one use takes.</summary>
    int costAmount { get; set; }

    /// <summary>The item that serves as the tool.</summary>
    string? costType { get; set; }

    /// <summary>Played when the stage is done.</summary>
    string? onTapToolCompleteSound { get; set; }

    /// <summary>Played when the tool touches it.</summary>
    string? onTapToolInteractSound { get; set; }
}
