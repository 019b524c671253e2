namespace Shopvane;

/// <summary>A dialog component that answers the back key itself.</summary>
public interface IHardwareBackButtonHandler
{
    void OnHardwareBackButtonPressed(ref BackButtonFlags flags);
}
