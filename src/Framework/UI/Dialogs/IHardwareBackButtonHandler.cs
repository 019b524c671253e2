namespace Shopvane;

/// <summary>A component of a dialog that handles the back key itself.</summary>
public interface IHardwareBackButtonHandler
{
    void OnHardwareBackButtonPressed(ref BackButtonFlags flags);
}
