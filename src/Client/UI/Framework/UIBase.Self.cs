namespace Veloria.Client;

/// <summary>A window that can be reached by its class: <c>class MailNewUI : UIBase&lt;MailNewUI&gt;</c>.</summary>
public abstract class UIBase<TSelf> : UIBase where TSelf : UIBase<TSelf>, new()
{
    sealed class Place
    {
        public TSelf? Window;
    }

    static Place Own => Registry.Current.Get<Place>();

    /// <summary>The window, made and left hidden if there was none: for whoever writes into it before it opens.</summary>
    public static TSelf Instance => Existing ?? UIManager.Instance.Build<TSelf>();

    /// <summary>The window if it has been made, open or hidden. Asking makes nothing.</summary>
    public static TSelf? Existing => Own.Window is { Alive: true } window ? window : null;

    /// <summary>The window if the player sees it.</summary>
    public static TSelf? Opened => Existing is { isOpen: true } window ? window : null;

    // Before anything below the window can ask for it.
    protected sealed override void Created() => Own.Window = (TSelf)this;
}

/// <summary>The name of a window's layout, where it isn't that of its class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class WindowNameAttribute(string name) : Attribute
{
    public string Name => name;

    public static string Of(Type window) =>
        window.GetCustomAttributes(typeof(WindowNameAttribute), false) is [WindowNameAttribute given] ? given.Name : window.Name;
}
