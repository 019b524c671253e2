namespace Shopvane;

/// <summary>Marks a record that runs through stages.</summary>
public interface IProtoObjectStage;
