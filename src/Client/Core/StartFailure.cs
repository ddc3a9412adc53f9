namespace Veloria.Client;

/// <summary>Says why the game can't start. It needs no tables, no server and nothing of the player's folder.</summary>
public sealed class StartFailure : Component
{
    public UILabel reason = null!;

    Action? quit;

    public static void Show(string reason, Action quit)
    {
        StartScene.MakeCameras();
        if (AssetStore.Find<SceneObject>("UI/StartFailure")?.Copy().Get<StartFailure>() is not { } screen) quit();
        else (screen.reason.text, screen.quit) = (reason, quit);
    }

    public void OnGetPressMessageOver(SceneObject pressed) => quit?.Invoke();
}
