namespace Shopvane;

/// <summary>On an order: the face of whoever sent it, and the name.</summary>
public class OrderStamp : Component
{
    public Sprite face;
    public Label name;

    public void Show(OrderCustomer customer)
    {
        face.SetSpriteToFit(customer.Face);
        name.Text = customer.Name;
    }
}
