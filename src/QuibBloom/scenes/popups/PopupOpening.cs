namespace QuibBloom;

/// <summary>
/// The way in which a popup's own <c>Show</c> opens it. <see cref="Scene.ShowPopup"/> puts it on top now and is what
/// <c>Show</c> uses when nothing else is said; <see cref="Scene.QueuePopup"/> waits for the popups that are open. A screen can
/// pass a method of its own that adds to either.
/// </summary>
public delegate void PopupOpening(string popupName, object? param, Action<object?>? onClose);
