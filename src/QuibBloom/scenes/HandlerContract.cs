namespace QuibBloom;

/// <summary>What every scene, popup, overlay and widget handler has in common.</summary>
public interface IHandlerBase
{
    /// <summary>Redraws from the data. The director calls it just before it enters a screen.</summary>
    void DoDataExchange()
    {
    }
}

/// <summary>A screen that fills the view.</summary>
public interface IGameScene : IHandlerBase
{
    /// <param name="param">What the caller passed; the scene's own object when it passed nothing.</param>
    void OnEnterScene(object param);

    void OnLeaveScene();

    /// <inheritdoc cref="IPopupWnd.OnEscape"/>
    void OnEscape()
    {
    }

    /// <summary>The wallet has changed, or the player's progress was replaced from outside.</summary>
    void OnAfterSync()
    {
    }
}

/// <summary>A screen on the popup stack.</summary>
public interface IPopupWnd : IHandlerBase
{
    PopupKind Kind => PopupKind.Large;

    /// <param name="param">What the caller passed; the popup's own object when it passed nothing.</param>
    void OnEnterPopup(object param);

    /// <summary>The popup has come to rest.</summary>
    void OnDidEnterPopup()
    {
    }

    /// <summary>The popup starts to close; it is still visible.</summary>
    void OnLeavePopup();

    /// <summary>The back key, which comes at most once a second.</summary>
    void OnEscape()
    {
    }

    /// <inheritdoc cref="IGameScene.OnAfterSync"/>
    void OnAfterSync()
    {
    }
}

/// <summary>A bar or panel that lies over the scene without stopping it.</summary>
public interface IUIOverlay : IHandlerBase
{
    int Order => Layer.Overlays;

    /// <param name="param">What the caller passed; the overlay's own object when it passed nothing.</param>
    void OnEnterUIOveray(object param);

    void OnLeaveUIOveray();
}

/// <summary>A reusable piece of a screen, made by <see cref="Widget.Create{T}"/>.</summary>
public interface IWidget : IHandlerBase;
