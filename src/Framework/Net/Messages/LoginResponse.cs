using QXNet;

namespace QXGame;

/// <summary>Its result is the answer.</summary>
public sealed class LoginResponse : Response;
