namespace QorvPlatform.Core;

/// <summary>The store names as maps. In a namespace of its own because other packages have a class of this name.</summary>
public static class Constants
{
    public static IReadOnlyDictionary<PlatformContext.StoreType, string> storeLabels => StoreTypeExtensions.storeLabels;

    public static IReadOnlyDictionary<PlatformContext.StoreType, string> storeAbbr => StoreTypeExtensions.storeAbbr;
}
