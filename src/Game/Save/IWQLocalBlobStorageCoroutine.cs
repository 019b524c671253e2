namespace Shopvane;

/// <summary>Reads and writes while the game goes on.</summary>
public interface IWQLocalBlobStorageCoroutine : IWQLocalBlobStorage
{
    IEnumerator ReadContentsFromLocalStorageCoroutine(bool decompress);

    /// <param name="onDone">Learns whether it was taken.</param>
    IEnumerator WriteContentsToLocalStorageCoroutine(Action<bool>? onDone = null);
}
