namespace Shopvane;

/// <summary>On an order: face and name of whoever sent it.</summary>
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
