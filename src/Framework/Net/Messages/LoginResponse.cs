using QXNet;

namespace QXGame;

/// <summary>The answer to a login. All that it says is its result.</summary>
public sealed class LoginResponse : Response;
