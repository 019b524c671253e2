namespace Shopvane;

/// <summary>Month cards and growth rewards. They are not open yet.</summary>
public class WelfareDialog : Component
{
    public static WelfareDialog? instance => null;
}
