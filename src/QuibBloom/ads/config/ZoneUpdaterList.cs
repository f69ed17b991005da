namespace Zintra.Promotion;

/// <summary>May change the zones once they have been loaded.</summary>
public interface IZoneUpdater
{
    void UpdateZone();
}

public sealed class ZoneUpdaterList : BaseInterfaceList<IZoneUpdater>
{
    public static void UpdateZone(IZoneUpdater zoneUpdater) => zoneUpdater.UpdateZone();

    public void UpdateZones() => Traverse(UpdateZone);
}
