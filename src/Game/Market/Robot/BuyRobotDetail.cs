namespace Shopvane;

/// <summary>For how long the robot can be rented, and for how many gems.</summary>
[Authored]
public sealed class BuyRobotDetail
{
    public int hours;
    public int cost;
}
