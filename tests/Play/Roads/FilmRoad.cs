using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Play;

sealed class FilmRoad : Road
{
    const string Ending = "and somebody has to light the first.";

    [Leg(Start.Title)]
    void ToTheEnd()
    {
        Begin();
        Strip("opening", count: 27, every: 2.2f);
        Check(Reads(Ending));
        WaitUntil(static () => !Sees("FilmUI"));
        CheckBackAtTitle();
        Enter(Start.Veteran);
    }

    [Leg(Start.Title)]
    void EndedAtAnyTime()
    {
        // While it still loads, in a shot, and between two shots.
        foreach (var seconds in (float[])[0.1f, 5, 11])
        {
            Begin();
            Wait(seconds);
            Tap("FilmUI/EndBtn");
            CheckBackAtTitle();
        }
        Begin();
        Wait(3);
        PressKey(Key.Space);
        CheckBackAtTitle();
        Check(LoginUI.Instance.PasswordInput is { selected: true, text: "" }, "the caret is back in the form, without the key that has ended the film");
        Enter(Start.Veteran);
    }

    void Begin()
    {
        WaitFor("LoginBtn");
        LoginUI.Instance.AccountInput.text = "ann";
        Wait(1);
        Tap("PlayAnitBtn");
        WaitFor("FilmUI");
        Check(!Sees("LoginUI"));
    }

    void CheckBackAtTitle()
    {
        WaitFor("LoginBtn", seconds: 1);
        Check(!Sees("FilmUI") && World.Current.Roots.All(static root => root.Name != "Film"), "nothing of the film is left");
        CheckEqual(("ann", "Login"), (LoginUI.Instance.AccountInput.text, Simulation.Sounds.Played.Last(static clip => clip is "Login" or "Opening")));
    }
}
