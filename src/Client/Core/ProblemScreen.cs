namespace Veloria.Client;

/// <summary>
/// Says why the game can't start, or can't end as it should. It needs no tables, no server and nothing of the player's folder.
/// </summary>
public sealed class ProblemScreen : Component
{
    public UILabel caption = null!, reason = null!;
    [FromLayout] SceneObject QuitBtn = null!;
    public SceneObject choice = null!;

    static readonly PressTable<ProblemScreen> releases = new PressTable<ProblemScreen>()
        .On("QuitBtn", static screen => screen.quit?.Invoke())
        .On("GiveUpBtn", static screen => screen.quit?.Invoke())
        .On("RetryBtn", static screen => screen.TryAgain());

    Action? quit;
    Func<string?>? retry;

    /// <param name="retry">Gives the reason why it has failed again, or null when all is well; without it there is nothing to try.</param>
    public static void Show(string caption, string reason, Action quit, Func<string?>? retry = null)
    {
        StartScene.MakeCameras();
        if (AssetStore.Find<SceneObject>("UI/ProblemScreen")?.Copy().Get<ProblemScreen>() is not { } screen)
        {
            quit();
            return;
        }
        screen.caption.text = caption;
        screen.reason.text = reason;
        screen.quit = quit;
        screen.retry = retry;
        screen.QuitBtn.Active = retry == null;
        screen.choice.Active = retry != null;
    }

    public void OnGetPressMessageOver(SceneObject pressed) => releases.Run(this, pressed);

    void TryAgain()
    {
        if (retry?.Invoke() is { } problem) reason.text = problem;
        else quit?.Invoke();
    }
}
