using QXNet;

namespace QXGame;

/// <summary>A message from another player to everybody.</summary>
public sealed class ChatBroardcastResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        ChatManager.Instance.AddWorldChat(ChatMsg.Read(reader), local: false);
    }
}
