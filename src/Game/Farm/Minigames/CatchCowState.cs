namespace Shopvane;

/// <summary>How far a throw has come.</summary>
public enum CatchCowState
{
    READY = 0,

    /// <summary>The lasso flies.</summary>
    CATCH = 1,

    /// <summary>The lasso holds a cow, who pulls.</summary>
    CATCHED = 2,

    UNCATCHED = 3,
    FAILED = 4,
    SUCCESS = 5,
}
