namespace Shopvane;

/// <summary>A stage that ends when the player collects the goods.</summary>
public interface IProtoTapCollectStage : IProtoObjectStage
{
    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
