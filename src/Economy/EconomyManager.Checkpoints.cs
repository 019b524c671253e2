namespace Economy;

/// <summary>
/// For a game whose own save can fall back behind the account: it counts its transactions and lets the service know of them only up to what
/// it has saved. What came after that can be taken back, on either side.
/// </summary>
public sealed partial class EconomyManager
{
    private const int NoCheckpoint = -1;

    /// <summary>Which branch of the account's history this one is; a new one begins where something is taken back.</summary>
    private int track = NoCheckpoint;

    /// <summary>Of the latest transaction here; below 0 while none are counted.</summary>
    public int CurrentCheckpoint { get; private set; } = NoCheckpoint;

    /// <summary>Of the latest transaction that the service has confirmed.</summary>
    public int LastSyncedCheckpoint { get; private set; } = NoCheckpoint;

    /// <summary>The game has saved: the service may know all that was held back until now.</summary>
    public void CommitIncurredTransactions()
    {
        Count("General");
        var held = transactions.Where(one => one.Status == TransactionStatus.Incurred && one.Checkpoint <= CurrentCheckpoint)
            .OrderBy(static one => one.Checkpoint).ThenBy(static one => one.Date).ToList();
        foreach (var one in held)
        {
            transactions.Remove(one);
            one.Status = TransactionStatus.Pending;
            transactions.Add(one);
        }
        game.OnChanged();
        SendWhenEnough();
    }

    /// <summary>The game has gone back to an older save: the account follows it, as the service knows it.</summary>
    public void DiscardLocalTransactions(int checkpoint)
    {
        if (CurrentCheckpoint < 0 || checkpoint < 0)
            return;
        ClearAllData();
        Startup(checkpoint);
    }

    /// <summary>Has the service take back all after the last checkpoint that it confirmed to this game. What is held here then goes on from there.</summary>
    /// <param name="done">
    /// Hears <see cref="EconomyErrorCode.InvalidRevertCheckpointError"/> when the service knows no such point: then nothing here holds any more.
    /// </param>
    public void DiscardServerTransactionsAndCommitIncurred(Action<EconomyErrorCode> done)
    {
        if (CurrentCheckpoint < 0)
            return;
        var limit = CurrentCheckpoint;
        var point = new OrderedMap { ["track"] = track, ["checkpoint"] = LastSyncedCheckpoint };
        Call("VirtualGoods.revertTransaction", new OrderedMap { ["revertTransaction"] = point }, answer =>
        {
            if (answer.ErrorCode != 0)
            {
                // Services that can't send a code apart write it as their message.
                var isUnknown = answer.Data.OptString("code", answer.Message) == "INVALID_TRACK_CHECKPOINT";
                if (isUnknown)
                    ClearAllData();
                done(isUnknown ? EconomyErrorCode.InvalidRevertCheckpointError : EconomyErrorCode.ServerCommunicationError);
            }
            else if (answer.Data.GetDictionary("player") is { } player)
            {
                track = player.GetInt("track");
                foreach (var one in transactions.Where(one => one.Status == TransactionStatus.Incurred && one.Checkpoint <= limit))
                    one.Track = track;
                game.OnChanged();
                done(EconomyErrorCode.None);
            }
            else
                done(EconomyErrorCode.ParseError);
        });
    }

    private void BeginCheckpoints(int lastSynced)
    {
        LastSyncedCheckpoint = Math.Max(lastSynced, NoCheckpoint);
        CurrentCheckpoint = LastSyncedCheckpoint < 0 ? NoCheckpoint : transactions.Select(static one => one.Checkpoint).Append(LastSyncedCheckpoint).Max();
    }

    private int NextCheckpoint() => CurrentCheckpoint < 0 ? NoCheckpoint : ++CurrentCheckpoint;

    private OrderedMap AccountQuestion(OrderedMap question)
    {
        if (LastSyncedCheckpoint >= 0)
            question["checkpoint"] = LastSyncedCheckpoint;
        question["acknowledgedPlayerMessages"] = AcknowledgedPlayerMessages;
        return question;
    }
}
