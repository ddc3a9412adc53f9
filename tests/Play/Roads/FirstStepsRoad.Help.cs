using Veloria.Client;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

partial class FirstStepsRoad
{
    static readonly string[] shortcutWindows =
    [
        "RoleInfoUI", "DungeonReadyUI", "RewardUI", "ShopUI", "DungeonMapUI", "TowerUI", "DailyChallengeUI", "PVPUI", "JewelComponentUI",
        "MysticalUI", "BossUI", "MarketUI", "RoleInfoUI", "RoleInfoUI",
    ];

    [Leg(Start.Newcomer)]
    void Help()
    {
        OpenHelp();
        Picture("topics");
        foreach (var topic in SystemHelpMainTable.Instance.mData.Values)
        {
            ScrollTo($"itemPrefabs_{topic.mID}");
            Tap($"itemPrefabs_{topic.mID}");
            CheckEqual(topic.mSecondTitle, TextOf("SystemHelpUI/ui_Title"));
            Picture($"topic-{topic.mID}");
            Tap("SystemHelpUI/CloseUI");
        }
        foreach (var (topic, way, window) in (ReadOnlySpan<(int, int, string)>)[(2, 4, "ShopUI"), (4, 8, "PVPUI")])
        {
            ScrollTo($"itemPrefabs_{topic}");
            Tap($"itemPrefabs_{topic}");
            Tap($"Btn_{way}");
            Check(Sees("SystemHelpUI") && !Sees(window) && Sees("ShowTipsUI"), "a locked feature only tells its level");
            Tap("SystemHelpUI/CloseUI");
        }
        Tap("SystemHelpUI/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void HelpShortcuts()
    {
        foreach (var topic in SystemHelpMainTable.Instance.mData.Values)
            foreach (var number in topic.mSecondID.Select(static id => int.Parse(SystemHelpSecondTable.Instance.mData[id].mGoTo)))
            {
                var window = shortcutWindows[number - 1];
                OpenHelp();
                Tap($"itemPrefabs_{topic.mID}");
                ScrollTo($"Btn_{number}");
                Tap($"Btn_{number}");
                WaitFor(window);
                Check(!Sees("SystemHelpUI") && !Sees("MainBtnUI"));
                Check(number != 7 || Sees("dailyDungeonObj"));
                Check(number < 13 || RoleInfoUI.Instance.CurrentPage == (number == 13 ? TagPage.Foster : TagPage.Practice));
                for (var tries = 0; !Sees("MainBtnUI"); tries++)
                {
                    Check(tries < 4, $"{window} leads home");
                    Wait(1.5f);
                    if ((Screen.Reachable("CloseUI") ?? Screen.Reachable("CloseBtn")) is { } close) Tap(close);
                }
            }
        if (Sees("3Help")) Tap("smallBtnGroupPanel");
    }

    void OpenHelp()
    {
        Wait(0.5f);
        if (!Sees("3Help")) Tap("smallMenuBtn");
        Tap("3Help");
    }
}
