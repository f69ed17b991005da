namespace QorvModule.ZNConsent;

/// <summary>Opens the page behind a tapped link in the labels beneath its object.</summary>
public sealed class TextLinker : Component
{
    /// <returns>False when there is no link at that point of the world.</returns>
    public bool OnPointerClick(Vector2 point)
    {
        if (Object.GetAll<Label>().Select(label => label.LinkAt(point)).FirstOrDefault(id => id != null) is not { } linkId)
        {
            return false;
        }

        NativeInterface.OpenURL(ZNConsentBehaviour.Instance.Setting.AddressOf(linkId));
        return true;
    }
}
