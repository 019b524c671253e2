namespace Shopvane;

/// <summary>How far a planned visit has got. The numbers are saved; from 20 on, the visit is over.</summary>
public enum StarNpcTaskState
{
    Wait = 0,

    /// <summary>The visit is due.</summary>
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
