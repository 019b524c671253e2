namespace Shopvane;

/// <summary>Another player nearby, and where that is.</summary>
public sealed record PlayerVO(long mUserId, string mUsername, Vector3 mPosition);
