namespace Shopvane;

/// <summary>Another player who is about, and where.</summary>
public sealed record PlayerVO(long mUserId, string mUsername, Vector3 mPosition);
