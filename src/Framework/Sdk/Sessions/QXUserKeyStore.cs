namespace QX.Vdk;

/// <summary>What this computer stores so that our services know it again: its key, and its account there.</summary>
/// <param name="Userkey">The computer's password. It can't be guessed, and says nothing about the computer.</param>
/// <param name="PlayerId">Null until the account has a player.</param>
public sealed record QXUserKeyStore(string Userkey, string UserId, long Qid, string? PlayerId)
{
    private const string Place = "anonkey";

    /// <summary>Null on a computer that has never registered.</summary>
    public static QXUserKeyStore? Stored => Json.ReadMap(Secrets.Get(Place)) is { } kept && SavedValue.Read(kept, "userkey", "") is { Length: > 0 } key
        ? new QXUserKeyStore(key, SavedValue.Read(kept, "userId", ""), SavedValue.Read(kept, "qid", 0L), kept.GetValueOrDefault("playerId") as string)
        : null;

    /// <summary>Stores it where no other user of the computer can read it. A computer that has lost it just gets another account.</summary>
    public void Store() =>
        Secrets.SetSoon(Place, Json.Write(new OrderedMap { ["userkey"] = Userkey, ["userId"] = UserId, ["qid"] = Qid, ["playerId"] = PlayerId }));

    public override string ToString() => $"account {Qid}";
}
