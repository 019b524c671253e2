using QXNet;

namespace QXGame;

/// <summary>Another player speaks to everybody.</summary>
public sealed class ChatBroardcastResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        ChatManager.Instance.AddWorldChat(ChatMsg.Read(reader), false);
    }
}
