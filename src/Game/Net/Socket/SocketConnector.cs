namespace QXNet;

/// <summary>Holds the one connection to the game server: it frames what goes out, and reads and hands on what comes in, step by step.</summary>
public sealed class SocketConnector : Component
{
    private const int BytesPerStep = 2048;

    private readonly DataHolder mDataHolder = new();
    private readonly byte[] chunk = new byte[BytesPerStep];
    private readonly DataStream outgoing = new();

    private NetSocket? mSocket;

    /// <summary>Raised for every message that was understood. Some have done their work while they were read.</summary>
    public event Action<Response>? MessageReceived;

    public bool IsConnected => mSocket?.Connected == true;

    /// <summary>Ends the present connection and begins another one.</summary>
    /// <param name="done">Gets null when connected, else the reason why not.</param>
    public void Connect(string host, int port, Action<string?> done)
    {
        const float patience = 5f;
        Disconnect();
        mSocket = new NetSocket(host, port);
        mSocket.Connect(patience, error =>
        {
            if (error is null)
                StartRoutine(StartReceiving());
            done(error);
        });
    }

    public void Disconnect()
    {
        StopRoutines();
        mSocket?.Disconnect();
        mSocket = null;
    }

    public override void OnDestroy() => Disconnect();

    /// <summary>Sends a message. Returns false without a connection.</summary>
    public bool Send(IRequest message)
    {
        if (!IsConnected)
            return false;
        outgoing.Reset();
        outgoing.WriteInt32(0);
        message.Serialize(outgoing);
        outgoing.Position = 0;
        outgoing.WriteInt32(outgoing.Length - 4);
        return mSocket!.Send(outgoing.Written);
    }

    private IEnumerator StartReceiving()
    {
        mDataHolder.Reset();
        while (mSocket is { } socket)
        {
            socket.Flush();
            if (socket.Receive(chunk) is > 0 and var count)
                mDataHolder.PushData(chunk.AsSpan(0, count));
            // Only one message is handled in each step, so that many at once don't hold up a frame.
            if (mDataHolder.PopPayload() is { } payload)
                Handle(payload);
            if (mDataHolder.IsBroken)
            {
                QxLog.Warning("The game server sent what is no message; the connection ends");
                Disconnect();
                yield break;
            }
            yield return Wait.NetStep;
        }
    }

    private void Handle(byte[] payload)
    {
        try
        {
            if (ProtoManager.TryDeserialize(payload) is { } message)
                MessageReceived?.Invoke(message);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"A message of {payload.Length} bytes from the game server");
        }
    }
}
