namespace QX.Vdk;

/// <summary>What a player types to sign in.</summary>
/// <param name="Email">Names the account.</param>
/// <param name="Password">Is never kept, nor written anywhere.</param>
/// <param name="NewName">For an account that doesn't exist yet: how others see its owner.</param>
public sealed record SocialAccount(string Email, string Password, string? NewName = null)
{
    public override string ToString() => nameof(SocialAccount);
}
