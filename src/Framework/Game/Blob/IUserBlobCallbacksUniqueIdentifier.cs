namespace Shopvane;

/// <summary>Tells several participants of one class on one object apart.</summary>
public interface IUserBlobCallbacksUniqueIdentifier
{
    string UniqueIdentifier { get; }
}
