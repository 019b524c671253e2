namespace Shopvane;

/// <summary>One reward of a task or mission.</summary>
public class MainTaskReward(string name, int num)
{
    public string name = name;
    public int num = num;
}
