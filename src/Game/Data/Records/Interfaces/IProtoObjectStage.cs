namespace Shopvane;

/// <summary>A record that drives the stages of an object.</summary>
public interface IProtoObjectStage;
