namespace Shopvane;

/// <summary>What an alert badge counts.</summary>
public enum AlertType
{
    /// <summary>The badge's owner sets the number.</summary>
    Manual = 0,

    /// <summary>A dot while there is an alert with the id in the badge's key.</summary>
    ID = 1,

    /// <summary>The alerts of the category in the badge's key.</summary>
    Category = 2,

    /// <summary>The alerts whose ids belong to design records of the class in the badge's key.</summary>
    ClassName = 3,
}
