namespace Shopvane;

/// <summary>One of the times for which the robot can be rented.</summary>
public class RobotOption : Component
{
    public Checkbox box;
    public Label time;
}
