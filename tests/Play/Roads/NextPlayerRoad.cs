using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Whoever logs in after another player finds the windows as in a program that has just started.</summary>
sealed partial class NextPlayerRoad : Road
{
    const string NextAccount = "otto";
    const int PressesInWindow = 12;

    [Leg(IsLong = true)]
    void Windows()
    {
        Veteran.Create(Simulation.Server, NextAccount, Password, "Otto");
        var picker = new ControlPicker(new(Simulation.Seed));
        VisitAll(_ =>
        {
            for (var i = 0; i < PressesInWindow && Client.mGameState == GameState.GameState_Room && !IsHome; i++)
                if (Controls() is [_, ..] controls) Press(picker.Pick(controls));
        });
        Client.LogOut();
        Wait(1);
        Simulation.RestartServer();
        var time = Simulation.Clock.Now.AddHours(1);

        var fresh = InNewProgram(time, delay: 0);
        var later = InNewProgram(time, delay: 3.7f);
        var shown = LookAround(time, delay: 0);
        // What differs between two new programs is chance.
        var left = fresh.Keys.Union(shown.Keys).Where(item => fresh.GetValueOrDefault(item) is var usual && usual == later.GetValueOrDefault(item)
            && usual != shown.GetValueOrDefault(item)).Select(item => $"{item}: '{shown.GetValueOrDefault(item)}', not '{fresh.GetValueOrDefault(item)}'").ToList();
        Check(fresh.Count > 0 && left.Count == 0, $"nothing is left of the last player\n{string.Join('\n', left)}");
    }

    Dictionary<string, string> InNewProgram(DateTimeOffset time, float delay)
    {
        Dictionary<string, string> seen = [];
        var program = new Thread(() =>
        {
            using var log = new LogWatch();
            using var simulation = new Simulation(Simulation.Seed, (1136, 640), time);
            simulation.RestartServer(Simulation.SaveFile);
            seen = new NextPlayerRoad { Simulation = simulation }.LookAround(time, delay);
        });
        // The new program has singletons of its own.
        using (ExecutionContext.SuppressFlow()) program.Start();
        program.Join();
        return seen;
    }

    Dictionary<string, string> LookAround(DateTimeOffset time, float delay)
    {
        var seen = new Dictionary<string, string>();
        Simulation.Clock.Now = time;
        Wait(delay);
        LogIn(NextAccount);
        WaitForHome();
        Simulation.Clock.Now = time.AddMinutes(2);
        VisitAll(way =>
        {
            foreach (var item in ScreenItem.All().Where(static item => !Lively().IsMatch(item.Owner.Path)))
                Note(item.Owner, item.Text == null ? (item.Visual as UISprite)?.spriteName ?? "" : Digits().Replace(item.Text, "0"));
            foreach (var control in Control.All()) Note(control.Thing, "takes touches");

            void Note(SceneObject thing, string look)
            {
                var key = $"{way}: {ScreenCheck.NameOf(thing)}";
                seen[key] = $"{seen.GetValueOrDefault(key)}|{look}";
            }
        });
        return seen;
    }

    /// <summary>Presses every button of the home screen, those of the menu too.</summary>
    void VisitAll(Action<string> visit)
    {
        var known = new HashSet<string>();
        foreach (var menu in (bool[])[false, true])
        {
            GoHome(menu);
            foreach (var button in Controls().Select(static control => control.Name).Where(known.Add).ToList())
            {
                GoHome(menu);
                if (Controls().Find(control => control.Name == button) is not { } control) continue;
                Press(control);
                visit(button);
            }
        }
        GoHome(menu: false);
    }

    void GoHome(bool menu)
    {
        if (Client.mGameState != GameState.GameState_Room) LogInAgain();
        RecordUIManager.ClearAll();
        UIManager.Instance.CloseAllUI();
        MainBtnUI.Instance.openSmallBtnGroupObj = menu;
        foreach (var window in (string[])[UIName.MAIN_UI, UIName.MAIN_BTN_UI]) UIManager.Instance.OpenUI(window);
        Wait(0.8f);
        if (!IsHome) PressKey(Key.Escape); // the shops are unfolded
        if (MainBtnUI.Instance.RightBtnState == MainBtnUI.SlideBtnState.Close) Tap("SwitchRightBtn");
        Wait(0.5f);
    }

    void Press(Control control)
    {
        Tap(control.At);
        Wait(1.2f);
    }

    static List<Control> Controls() => Control.All().FindAll(static control => !Never().IsMatch(control.Name));

    /// <summary>They leave the game, its windows or the sound's usual state.</summary>
    [GeneratedRegex("BackLoginBtn|LoginLogBtn|SoundBtn|smallBtnGroupPanel|besideSmallMenu|Comic")]
    private static partial Regex Never();

    /// <summary>What moves or speaks by chance.</summary>
    [GeneratedRegex("popo|SayObj|confetti|shine|halo|ShowTips|goose|TextAnimation|HorseLamp|glow|lamp|flake", RegexOptions.IgnoreCase)]
    private static partial Regex Lively();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
