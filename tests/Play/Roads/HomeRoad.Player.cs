using System.Numerics;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Play;

// The player's own window and the notice of a new level.
partial class HomeRoad
{
    const string WidestName = "WWWWWWW", WidestSignature = "WWWWWWWWWWWWWWWWWWWW";

    [Leg]
    void Settings()
    {
        Picture("home");
        Tap("HeadIconBtn");
        WaitFor("RoleSettingUI");
        Picture("player");

        var diamonds = ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));
        Tap("RoleSettingUI/EditBtn");
        Write("nickNameLabel", "Wanda");
        Picture("rename-free");
        Tap("ReqNameOKBtn");
        WaitUntil(() => TextOf("roleName") == "Wanda");
        CheckEqual(diamonds, ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND)));
        Tap("RoleSettingUI/EditBtn");
        Write("nickNameLabel", WidestName);
        Picture("rename");
        Tap("ReqNameOKBtn");
        WaitFor("MessageBoxUI");
        Picture("rename-price");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => TextOf("roleName") == WidestName);
        CheckEqual(diamonds - 100, ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND)));

        Tap("ChangeSingLabBtn");
        Write("changeSignInput", WidestSignature);
        Picture("signature", after: 2);
        Tap("RoleSettingUI/ChangeBtn");
        WaitUntil(() => TextOf("roleSign") == WidestSignature);
        Picture("widest", after: 2);

        Tap("RoleSettingUI/SystemSettingBtn");
        Picture("sound");
        Tap("RoleSettingUI/SoundBtn");
        Picture("silence");
        Check(!Client.SoundOn);
        Tap("RoleSettingUI/SoundBtn");
        Tap("RoleSettingUI/CloseSystemBtn");
        Tap("RoleSettingUI/CloseBtn");

        Tap("MainBtnUI/smallMenuBtn");
        Tap("MainBtnUI/SystemSettingBtn");
        Picture("home-settings");
        Tap("MainBtnUI/CloseSystemBtn");
        Tap(new Vector2(0, 100)); // beside the open menu
    }

    [Leg]
    void Portrait()
    {
        const int Velvet = 1011;
        EditPlayer(player => player.Draws.LuxuryDraws = 100);
        var hero = Client.FormationList[1];
        Tap("HeadIconBtn");
        Tap("ChangeHeadIconAndBoxBtn");
        Picture("portraits");
        ScrollTo($"IconName_{hero}");
        Tap($"IconName_{hero}");
        Picture("portrait-chosen");
        Tap("BoxBtn");
        Picture("frames");
        ScrollTo($"boader_{Velvet}");
        Tap($"boader_{Velvet}/CheckBox");
        Picture("frame-chosen");
        Tap("SaveBtn");
        WaitUntil(() => Client.PlayerInfo.frame == Velvet);
        CheckEqual((hero, Velvet), ReadPlayer(player => (player.Icon, player.Frame)));

        const int FullHouse = 1009; // for heroes who are called
        ScrollTo($"boader_{FullHouse}");
        Tap($"boader_{FullHouse}/GoToMarketBox");
        Tap("MarketUI/CloseUI");
        WaitFor($"boader_{FullHouse}");
        ScrollTo("boader_1018");
        Tap("GoToMysticalShop");
        WaitFor("ShopUI");
        Tap("ShopUI/CloseUI");
        WaitFor("BoxChoosePanel");
        ScrollTo($"boader_{Velvet}");
        Picture("back-at-frames", after: 2);
        CheckEqual(Find($"boader_{Velvet}").WorldPosition.Y, Find("CheckSprite").WorldPosition.Y);
        Tap(new Vector2(0, -310)); // beside the panel
        WaitUntil(() => !Sees("BoxChoosePanel"));
        Picture("new-portrait");
        Tap("RoleSettingUI/CloseBtn");
    }

    [Leg(Start.Newcomer)]
    void LevelUp()
    {
        RiseTo(5, "level-5");
        RiseTo(15, "level-15");

        void RiseTo(int level, string picture)
        {
            EditPlayer(player =>
            {
                while (player.Level < level) player.AddExperience(1);
            });
            WaitFor("UpgradeUI");
            Picture(picture, after: 1.6f);
            CheckEqual($"Level {level}", TextOf("newLevel"));
            Tap("WhiteBGClose");
        }
    }
}
