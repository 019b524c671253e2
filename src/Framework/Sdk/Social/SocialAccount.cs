namespace QX.Vdk;

/// <summary>What a player enters to sign in.</summary>
/// <param name="Email">Identifies the account.</param>
/// <param name="Password">Never stored, nor written anywhere.</param>
/// <param name="NewName">The name for a new account, as others will see it; null for an account that exists.</param>
public sealed record SocialAccount(string Email, string Password, string? NewName = null)
{
    public override string ToString() => nameof(SocialAccount);
}
