namespace Tests;

/// <summary>An empty popup under another's name.</summary>
sealed class SpyPopup(List<object> opened) : Popup
{
    /// <summary>Gives the parameters with which it is opened.</summary>
    public static List<object> StandIn(string name)
    {
        var opened = new List<object>();
        Templates.Register(name, () => new SceneObject { Components = { new SpyPopup(opened) } });
        return opened;
    }

    public override void OnEnterPopup(object param) => opened.Add(param);
}
