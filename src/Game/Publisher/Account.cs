namespace QXMondraPlugin;

/// <summary>An account of an account server, as this computer remembers it.</summary>
/// <param name="Server">The address of its account server.</param>
public sealed record Account(string Username, string Password, string Server)
{
    public override string ToString() => Username;
}
