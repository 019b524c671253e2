namespace Shopvane;

/// <summary>Wants to know when the gloom has left its object.</summary>
public interface IPollutableCallbacks
{
    void OnPolluteChange(bool isPollute);
}
