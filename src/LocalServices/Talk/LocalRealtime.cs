using System.Buffers;
using System.IO.Pipelines;
using System.Text;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Stands in for the service that tells the player at once what others do and say. Its connection only exists within this
/// program, so nobody else can be at the other end.
/// </summary>
public sealed class LocalRealtime
{
    /// <summary>Makes the reader run at once, within the writer's call.</summary>
    private static readonly PipeOptions AtOnce = new(readerScheduler: PipeScheduler.Inline, pauseWriterThreshold: 0, useSynchronizationContext: false);

    private PipeWriter? toPlayer;
    private string player = "";

    /// <summary>The player has said something: to whom, and the words.</summary>
    public event Action<string, string>? Heard;

    /// <summary>The player has started to follow somebody.</summary>
    public event Action<string>? Followed;

    public bool IsConnected => toPlayer is not null;

    /// <summary>Cuts the connection.</summary>
    public void HangUp()
    {
        toPlayer?.Complete();
        toPlayer = null;
    }

    /// <summary>Sends a line to a player, if that is the one who is connected.</summary>
    public void Push(string to, string line)
    {
        if (toPlayer is null || to != player)
            return;
        Encoding.UTF8.GetBytes(line + "\n", toPlayer);
        _ = toPlayer.FlushAsync();
    }

    /// <summary>Sends the player a chat message from a neighbour.</summary>
    public void Chat(string from, string text) => Push(player, $"ichat {DeviceInfo.Current.AppId} {from} {text}");

    internal IDuplexPipe? Answer(QXUsersession session)
    {
        HangUp();
        var (incoming, outgoing) = (new Pipe(AtOnce), new Pipe(AtOnce));
        (toPlayer, player) = (outgoing.Writer, session.PlayerId);
        _ = Read(incoming.Reader, outgoing.Writer);
        return new Line(outgoing.Reader, incoming.Writer);
    }

    private async Task Read(PipeReader input, PipeWriter own)
    {
        using var lines = new StreamReader(input.AsStream());
        while (await lines.ReadLineAsync().ConfigureAwait(false) is { } line)
            App.Post(() => Obey(line, own));
        App.Post(() =>
        {
            if (toPlayer == own)
                HangUp();
        });
    }

    private void Obey(string line, PipeWriter own)
    {
        if (toPlayer != own)
            return;
        if (Rest(line, "4 session uid:") is { } claim)
        {
            // The request only claims who sends it; the connection knows.
            if (claim.Split(' ')[0] == player)
                Push(player, "[LOGGED_IN]");
            else
                HangUp();
        }
        else if (Rest(line, "4 friendlist add:") is { } friend)
            Followed?.Invoke(friend);
        else if (Rest(line, "4 ochat to:") is { } chat && chat.Split(" msg:", 2) is [var to, var text])
        {
            Push(player, "[SENT]");
            Heard?.Invoke(to, text);
        }
    }

    private static string? Rest(string line, string command) => line.StartsWith(command, StringComparison.Ordinal) ? line[command.Length..] : null;

    private sealed record Line(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
