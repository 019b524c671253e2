namespace Shopvane;

/// <summary>A stage that ends when the player takes what is there.</summary>
public interface IProtoTapCollectStage : IProtoObjectStage
{
    /// <summary>What stands for the harvest.</summary>
    string? lootItem { get; set; }

    string? lootTableId { get; set; }
}
