namespace Shopvane;

/// <summary>A number as it is written in Chinese.</summary>
public class Number
{
    public int id, arabNum;

    public string chineseNum = "";
}
