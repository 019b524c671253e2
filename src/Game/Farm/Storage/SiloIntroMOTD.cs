namespace Shopvane;

/// <summary>A message for players without a silo: what one is good for, and the way to it.</summary>
public sealed class SiloIntroMOTD : DialogMOTD
{
    public override void OnClick()
    {
        ClosePanel();
        Market.OpenDialog(SiloManager.SILO_PROTO_ID);
    }
}
