/*
 * Accepts a boxed int of 0 or more; null makes the unboxing throw.
 */
namespace Shopvane;

public sealed class ProtoValidateNonNegativeInt32 : ProtoValidate
{
    public override bool Eval(object? value) => (int)value! >= 0;
}
