namespace Shopvane;

/// <summary>Marks a component that has something to save. It joins the saved game when it awakes.</summary>
public interface IUserBlobCallbacksBase;
