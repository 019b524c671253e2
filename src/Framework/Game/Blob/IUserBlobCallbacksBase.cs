namespace Shopvane;

/// <summary>A component with something to save. The save takes it in when it awakes.</summary>
public interface IUserBlobCallbacksBase;
