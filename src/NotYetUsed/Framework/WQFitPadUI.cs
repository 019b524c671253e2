/*
 * Applies up to three overrides in Start if the screen counts as a pad: local scale, local
 * position and one public field of another component. That field is found by its name at run time,
 * so renaming it breaks the setting without a compile error.
 */
namespace Shopvane;

/// <summary>Gives its object another size, place or setting on tall screens.</summary>
public class WQFitPadUI : Component
{
    public enum ValueType
    {
        v_int = 0,
        v_str = 1,
        v_vec3 = 2,
    }

    public bool fitScale;
    public Vector3 fitScaleValue;
    public bool fitPos;
    public Vector3 fitPosValue;

    /// <summary>The component whose public field is set.</summary>
    public Component? CustomValueMono;

    public string CustomValueField = "";
    public ValueType CustomValueType;
    public string CustomValueType_str = "";
    public int CustomValueType_int;
    public Vector3 CustomValueType_vec3;

    public static bool isPad => WQUIManager.isPad();

    public override void Start()
    {
        if (!isPad)
            return;
        if (fitScale)
            Owner.LocalScale = fitScaleValue;
        if (fitPos)
            Owner.LocalPosition = fitPosValue;
        if (CustomValueMono != null)
            SetField(CustomValueMono);
    }

    private void SetField(Component component)
    {
        object value = CustomValueType switch
        {
            ValueType.v_int => CustomValueType_int,
            ValueType.v_str => CustomValueType_str,
            _ => CustomValueType_vec3,
        };
        var field = component.GetType().GetField(CustomValueField);
        // The types must match exactly: an int meant for a float field is logged as an error, not
        // converted. A missing field gives null here and ends in the same error.
        if (field?.FieldType == value.GetType())
            field.SetValue(component, value);
        else
            QxLog.Error($"{component} has no field '{CustomValueField}' for {value}");
    }
}
