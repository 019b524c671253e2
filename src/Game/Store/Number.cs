namespace Shopvane;

/// <summary>A number, and how it is written in Chinese.</summary>
public class Number
{
    public int id, arabNum;

    public string chineseNum = "";
}
