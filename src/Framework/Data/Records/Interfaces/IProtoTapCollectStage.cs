namespace Shopvane;

/// <summary>A stage that ends when the player collects what is there.</summary>
public interface IProtoTapCollectStage : IProtoObjectStage
{
    /// <summary>The item that stands for the harvest.</summary>
    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
