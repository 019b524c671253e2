namespace Shopvane;

/// <summary>A component with something to save. It registers when it awakes.</summary>
public interface IUserBlobCallbacksBase;
