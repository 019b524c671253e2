namespace Shopvane;

/// <summary>How far a planned visit is. Saved; from 20 on it is over.</summary>
public enum StarNpcTaskState
{
    Wait = 0,

    /// <summary>Due.</summary>
    PreRuning = 1,

    /// <summary>The star is on the road.</summary>
    Running = 2,
    WalkBuy = 5,

    /// <summary>On the way to the till with the goods.</summary>
    PayItem = 10,
    PayCash = 14,
    Done = 20,
    DoneSuccess = 21,
    DoneFail = 22,
}
