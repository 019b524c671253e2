namespace Shopvane;

/// <summary>Something that can be sent as a message.</summary>
public interface IGetConversationMessageData
{
    OrderedMap GetMetadata();

    string GetText();
}
