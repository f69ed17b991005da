namespace QorvModule.Movrin;

/// <summary>How a <see cref="PopupHandler"/> comes and goes; a component on its object.</summary>
public interface IPopupAnimation
{
    Task AnimationIn();

    Task AnimationOut();
}
