using System.Globalization;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria;

/// <summary>Writes into the log how long the player waited for the login window, and behind it for the game.</summary>
sealed class Milestones
{
    static readonly TimeProvider clock = TimeProvider.System;

    long played;
    bool loginShown;

    /// <summary>Looks at what the last picture showed.</summary>
    public void Look()
    {
        if (LoginUI.Opened is { } login)
        {
            if (!loginShown) Launch.Phase("login window is shown");
            loginShown = true;
            if (login.CanSendLogin) played = 0;
            else if (played == 0) played = clock.GetTimestamp();
        }
        else if (played != 0 && Place is { } place)
        {
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"{clock.GetElapsedTime(played).TotalSeconds:F2} s after \"Play\": {place} is shown."));
            played = 0;
        }
    }

    static string? Place => LoadingUI.Opened != null ? null : MainBtnUI.Opened != null ? "home screen" : CreateNameUI.Opened != null ? "choice of a name" : null;
}
