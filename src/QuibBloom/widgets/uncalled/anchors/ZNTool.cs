namespace QorvModule.spriteroot;

/// <summary>Conversions between window pixels, millimetres on the glass and lengths in the world.</summary>
public static class ZNTool
{
    const float DefaultDpi = 160;
    const float MillimetersPerInch = 25.4f;

    public static float GetScreenDPI()
    {
        if (View.Dpi > 0)
        {
            return View.Dpi;
        }

        EngineLog.Info("This device is not supported. Default DPI Return.");
        return DefaultDpi;
    }

    public static float ConvertPixelToMillimeter(float pixel) => pixel * MillimetersPerInch / GetScreenDPI();

    public static float ConvertPixelToWorldLength(float pixel) => CommonTool.ConvertPixelToWorldLength(pixel);

    public static float ConvertMillimeterToWorldLength(float millimeter) =>
        ConvertPixelToWorldLength(millimeter * GetScreenDPI() / MillimetersPerInch);

    /// <summary>
    /// Window pixels for each pixel of a layout made for the reference size, measured along the window's longer side.
    /// </summary>
    public static float GetRateCanvasPixel(Vector2 referenceSize) =>
        View.PixelHeight >= View.PixelWidth ? View.PixelHeight / referenceSize.Y : View.PixelWidth / referenceSize.X;
}
