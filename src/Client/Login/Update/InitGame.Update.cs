using System.Collections;

namespace Veloria.Client;

// Before anything is loaded, newer files may have to be fetched.
partial class InitGame
{
    const string GatewayPlatform = "Apple";
    const int Factor = 37, Draws = 100;

    void Begin()
    {
        if (Settings.isApp) StartRoutine(CheckUseUpdate());
        else if (Settings.checkUpdate) OpenUpdate();
        else GameStart();
    }

    /// <summary>Asks the gateway whether there is anything new. Without an answer the game starts with what it has.</summary>
    IEnumerator CheckUseUpdate()
    {
        // The gateway can tell from the number that it was this program that asked.
        var draw = World.Looks.Range(0, Draws);
        var check = (GatewayPlatform.Length * Factor + draw) * Draws + draw;
        var answer = Gateway.Ask<PBPreSettingsRequest, PBPreSettingsResponse>(new() { platform = GatewayPlatform, check = check });
        yield return Wait.For(answer);
        if (answer.Result is { flag: 1 }) OpenUpdate();
        else GameStart();
    }

    void OpenUpdate()
    {
        if (UpdateUI.Instance is { } open) open.StartUpdate();
        else if (Assets.Load<SceneObject>("UI/" + nameof(UpdateUI)) is { } screen) screen.Copy();
        else GameStart();
    }

    /// <summary>Goes on from where all files are up to date.</summary>
    public void GameStart()
    {
        startObj = (startPrefabs ?? Assets.Load<SceneObject>("UI/StartUI"))?.Copy();
        if (Client.IsMob) OpenPlatform();
        else LoadTable();
    }
}
