namespace Shopvane;

/// <summary>Shows, hides, moves or resizes its object in one language of the game.</summary>
public class ActionForLanguage : Component
{
    public SystemLanguage ActiveLanguage = SystemLanguage.Chinese;

    public bool Active;
    public bool activeValue = true;
    public bool Scale;
    public Vector3 ScaleValue;
    public bool Pos;
    public Vector3 PosValue;

    /// <summary>A component with a field that is set in this language, too. The value is written as in templates.</summary>
    public Component? CustomValueMono;

    public string CustomValueField = "", CustomValue = "";

    public override void Start()
    {
        if (LanguageMgr.Instance.Alive()?.CurLanguageType != ActiveLanguage)
            return;
        if (Active)
            Owner.Active = activeValue;
        if (Scale)
            Owner.LocalScale = ScaleValue;
        if (Pos)
            Owner.LocalPosition = PosValue;
        if (CustomValueMono == null)
            return;
        if (AuthoredMember.Find(CustomValueMono.GetType(), CustomValueField) is { } member && ValueText.TryParse(member.Type, CustomValue, out var value))
            member.Set(CustomValueMono, value);
        else
            QxLog.Error($"{CustomValueMono} takes no {CustomValueField} '{CustomValue}'");
    }
}
