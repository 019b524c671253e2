namespace Shopvane;

/// <summary>What a badge counts.</summary>
public enum AlertType
{
    /// <summary>Its owner tells it.</summary>
    Manual = 0,

    /// <summary>A dot while the alert with its key's id exists.</summary>
    ID = 1,

    /// <summary>The alerts of the category in its key.</summary>
    Category = 2,

    /// <summary>The alerts whose ids name design records of the class in its key.</summary>
    ClassName = 3,
}
