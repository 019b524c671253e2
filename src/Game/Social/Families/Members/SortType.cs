namespace QXFamily;

public enum SortType
{
    LEVEL = 0,
    JOB = 1,
    PROSPERITY = 2,
    LOGINLASTTIME = 3,
}
