namespace Economy;

/// <summary>
/// Checkpoints are for a game whose own save can fall behind the account. Transactions are counted, and the service
/// only hears of those that the game has saved. Later ones can be taken back, on either side.
/// </summary>
public sealed partial class EconomyManager
{
    private const int NoCheckpoint = -1;

    /// <summary>The branch of the account's history that this one belongs to. A new branch begins where something is taken back.</summary>
    private int track = NoCheckpoint;

    /// <summary>The checkpoint of the latest transaction here; below 0 while none are counted.</summary>
    public int CurrentCheckpoint { get; private set; } = NoCheckpoint;

    /// <summary>The checkpoint of the latest transaction that the service has confirmed.</summary>
    public int LastSyncedCheckpoint { get; private set; } = NoCheckpoint;

    /// <summary>Sends everything that was held back until the game had saved.</summary>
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

    /// <summary>Takes the account back to what the service knows, after the game has gone back to an older save.</summary>
    public void DiscardLocalTransactions(int checkpoint)
    {
        if (CurrentCheckpoint < 0 || checkpoint < 0)
            return;
        ClearAllData();
        Startup(checkpoint);
    }

    /// <summary>
    /// Has the service take back everything after the last checkpoint that it confirmed to this game. Transactions held back here go on from there.
    /// </summary>
    /// <param name="done">
    /// Gets <see cref="EconomyErrorCode.InvalidRevertCheckpointError"/> when the service doesn't know that checkpoint. All data here is cleared then.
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
                // Some services send the code as their message.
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
