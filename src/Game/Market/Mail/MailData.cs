namespace Shopvane;

/// <summary>A letter with coins in it.</summary>
public class MailData : SavedRecord
{
    public EnumMailType type;

    /// <summary>When the letter came, in local time.</summary>
    public string time = "";

    public int count;
    public string msg = "";

    protected override void Exchange(SavedFields fields)
    {
        type = (EnumMailType)fields.Value("type", (int)type);
        time = fields.Value("time", time);
        count = fields.Value("count", count);
        msg = fields.Value("msg", msg);
    }
}
