namespace QXFamily;

public enum NewsType
{
    /// <summary>An announcement.</summary>
    GONGGAO = 0,

    /// <summary>A notice of what somebody did.</summary>
    TONGZHI = 1,

    /// <summary>A tip.</summary>
    TISHI = 2,
}
