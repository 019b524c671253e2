namespace Shopvane;

/// <summary>Is told when the gloom has left its object.</summary>
public interface IPollutableCallbacks
{
    void OnPolluteChange(bool isPollute);
}
