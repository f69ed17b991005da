namespace QuibBloom;

/// <summary>What the plugin tells that it has closed an advert, under its Java name.</summary>
public sealed class AdsKillerAndroidJavaProxy(Action? onCompleteCallback)
{
    public const string InterfaceName = "com.qorvplatform.promotion.AdsKillerListener";

    public void complete() => onCompleteCallback?.Invoke();
}
