using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Home;

public sealed class HomeButtonTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;
    static MainBtnUI Home => MainBtnUI.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_feature_takes_the_place_of_the_buttons_and_leads_back()
    {
        game.Press("SwitchRightBtn");
        game.Press("2ActivityBtn");
        game.StepUntil(() => game.Exists("TaskTagUI"));
        Assert.False(game.Exists("MainBtnUI"));
        game.Press("TaskTagUI/CloseUI");
        game.StepUntil(() => game.Exists("MainBtnUI"));
        Assert.False(game.Exists("TaskTagUI"));
        Assert.False(game.Exists("SlideBtnUI"));
    }

    [Theory]
    [InlineData(2, "4Guild allShops 4_StoreObj 4Relive")]
    [InlineData(15, "4Guild allShops 4_StoreObj PetBtn")] // rebirth makes room for pets
    [InlineData(27, "4Guild allShops 4_StoreObj PetBtn AidBtn")]
    public void Buttons_come_with_the_players_level(int level, string buttons)
    {
        Client.PlayerInfo.level = level;
        Home.OpenWindow();
        Assert.Equal(["smallMenuBtn", "1Chat", .. buttons.Split(' ')], game.RowsOf("featureGrid"));
        Assert.Equal(level >= 15, Home.smallMenuReliveBtn.Active);
    }

    [Fact]
    public void Shortcut_bar_opened_without_animation_folds_at_the_next_press()
    {
        SlideBtnUI.OpenFor(Home, -700);
        var bar = SlideBtnUI.Instance;
        bar.SetOpenState();
        Assert.Equal((1f, "ZCZ-MainShou"), (bar.rightBtnTween.Owner.Scale.Y, bar.SwitchRightBtnSpr.spriteName));
        game.Press("SlideBtnUI/SwitchRightBtn");
        game.StepUntil(() => bar.SwitchRightBtnSpr.spriteName == "ZCZ-Main");
        Assert.Equal(0, bar.rightBtnTween.Owner.Scale.Y);
    }

    [Fact]
    public void A_button_appears_as_soon_as_the_level_is_reached()
    {
        Client.PlayerInfo.level = 14;
        Home.OpenWindow();
        Assert.False(game.Exists("PetBtn"));
        game.Press("4Guild");
        Assert.Equal(Dialogs.Text(115, ("_Level", 15)), game.TextOf("ShowTipsUI/mTips"));
        game.Server.Push(new PBRefreshPlayer { other = { new PBIntIntEntry { key = 3, value = 15 } } });
        game.StepUntil(() => game.Exists("PetBtn"));
        Assert.Equal("15", game.TextOf("PlayerLevel"));
    }

    [Theory] // buttons, buttons a line, lines
    [InlineData(0, 4, 1)]
    [InlineData(4, 4, 1)]
    [InlineData(5, 4, 2)]
    [InlineData(9, 4, 3)]
    public void Background_of_the_small_menu_is_as_large_as_its_buttons(int buttons, int line, int lines)
    {
        var grid = Home.SmallBtnGroupGrid;
        Assert.True(grid.Owner.Children.Count >= buttons);
        for (var i = 0; i < grid.Owner.Children.Count; i++) grid.Owner.Children[i].Active = i < buttons;
        grid.maxPerLine = line;
        Home.SetSmallMenu();
        var ground = Home.SmallBtnBG.Owner.Scale;
        Assert.Equal((grid.cellWidth * Math.Min(buttons, line) + 20, grid.cellHeight * lines + 20), (ground.X, ground.Y));
    }

    [Fact]
    public void The_menu_closes_when_something_else_is_pressed()
    {
        game.Press("smallMenuBtn");
        game.StepUntil(() => game.Exists("friendsBtn"));
        game.Step(10);
        Home.OnGetPressMessageOver(Home.Owner.FindDeep("smallBtnGroupPanel")!);
        game.StepUntil(() => !game.Exists("friendsBtn"));
    }

    [Fact]
    public void Small_menu_is_closed_again_after_a_logout_from_it()
    {
        game.Press("smallMenuBtn");
        game.Press("SystemSettingBtn");
        game.Press("BackLoginBtn");
        game.Press("OKBtn");
        game.StepUntil(() => game.Exists("LoginUI"));
        game.LogIn();
        game.Step(10);
        Assert.Equal((false, 0f), (game.Exists("friendsBtn"), Home.SmallBtnAnimation.Owner.Rotation.Z));
    }

    [Fact]
    public void A_hasty_second_press_does_not_fold_the_group_back()
    {
        game.Step(10);
        var (before, fold) = (Home.RightBtnState, Home.Owner.FindDeep("SwitchRightBtn")!);
        Home.OnGetPressMessageOver(fold);
        game.Step(2);
        Home.OnGetPressMessageOver(fold);
        game.Step(3);
        Home.OnGetPressMessageOver(fold);
        Assert.NotEqual(before, Home.RightBtnState);
        game.Step(6);
        Home.OnGetPressMessageOver(fold);
        Assert.Equal(before, Home.RightBtnState);
    }

    [Fact]
    public void The_group_folds_and_unfolds()
    {
        game.Step(10);
        Assert.Equal(0, Home.rightTween.Owner.Scale.Y);
        game.Press("SwitchRightBtn");
        game.Step(10);
        Assert.Equal(1, Home.rightTween.Owner.Scale.Y);
        Home.OpenWindow();
        game.Press("SwitchRightBtn");
        game.Step(10);
        Assert.Equal(0, Home.rightTween.Owner.Scale.Y);
    }

    [Theory]
    [InlineData(1)] // just unfolding
    [InlineData(2)] // just folding
    public void A_guide_finds_the_group_folded_even_right_after_a_press(int presses)
    {
        HeadlessGame.AddRows(GuidInfoTable.Instance, "mID=9001 mMust=1 mDefultWindow=MainBtnUI", "mID=9001 mGuidTarget=Wait");
        for (var i = 0; i < presses; i++)
        {
            game.Step(10);
            game.Press("SwitchRightBtn");
        }
        Assert.InRange(Home.rightTween.Owner.Scale.Y, 0.01f, 0.99f);
        Client.PlayerInfo.guide_point = 9001;
        GuidManager.Instance.StartGuid();
        for (var i = 0; i < 10; i++)
        {
            game.Step();
            Assert.Equal(0, Home.rightTween.Owner.Scale.Y);
        }
        game.Press("SwitchRightBtn");
        game.Step(10);
        Assert.Equal(1, Home.rightTween.Owner.Scale.Y);
    }

    [Theory]
    [InlineData(0, "V0")]
    [InlineData(5, "V1")]
    [InlineData(6, "V6")]
    [InlineData(8, "V6")]
    [InlineData(12, "V9")]
    public void The_badge_grows_with_the_VIP_level(int vip, string badge)
    {
        Client.PlayerInfo.vip = vip;
        Home.SetPlayerInfo();
        Assert.Equal(badge, Home.vipBg.spriteName);
    }

    [Fact]
    public void Shops_show_their_level_before_it_is_reached()
    {
        Client.PlayerInfo.level = 9;
        Home.OpenShopInlet();
        game.Step(2);
        Assert.Contains("ShopBtn5", game.RowsOf("shopBtnGrid")); // opens at 20
        Assert.DoesNotContain("ShopBtn12", game.RowsOf("shopBtnGrid")); // never shown
        game.Press("ShopBtn5");
        Assert.Equal((null, "Opens at level 20."), (ShopUI.Opened, game.TextOf("ShowTipsUI/mTips")));
        game.Server.Push(new PBRefreshPlayer { other = { new PBIntIntEntry { key = 3, value = 20 } } });
        game.Step(2);
        Home.OpenShopInlet();
        game.Press("ShopBtn5");
        Assert.NotNull(ShopUI.Opened);
    }

    [Fact]
    public void The_stamina_tip_counts_todays_purchases_once_the_server_has_told_them()
    {
        game.Press("PlayerInfoUI/ask");
        Assert.False(game.Exists("hasBuy"));
        game.Server.Push(new PBPowerTipsResponse { num = 2 });
        game.Step(2);
        PlayerInfoUI.Instance.BuyPowerResponse();
        Assert.Equal("Refills bought under Heroes today: 3", game.TextOf("hasBuy"));
    }

    [Fact]
    public void The_service_hint_ends_in_the_small_menu_and_is_remembered()
    {
        Home.VipServiceBtn.Active = true;
        Home.PlayVipWaiterAni();
        game.Step(20);
        Assert.Equal((false, true, true), (Home.VipServiceBtn.Active, Home.vipServiceBtnInSmall.Active, Client.GameSetting.bVipWaiter));
    }

    [Fact]
    public void Sound_is_remembered()
    {
        using var folder = new TempFolder();
        var kept = new Settings(new UserFiles(folder.Path));
        game.World.SetService(kept);
        Client.Audio = 1;
        var button = Home.Owner.FindDeep("SoundBtn")!;
        Home.OnGetPressMessageOver(button);
        Assert.Equal((0, "Sound: off", 0), (Client.Audio, Home.systemPanel.soundLab.text, kept.GetInt("AudioSetting", 9)));
        Home.OnGetPressMessageOver(button);
        Assert.Equal((1, "Sound: on", 1), (Client.Audio, Home.systemPanel.soundLab.text, kept.GetInt("AudioSetting", 9)));
    }

    /// <summary>Without a change to be seen a frame leaves nothing for the collector.</summary>
    [Fact]
    public void Home_screen_allocates_nothing_while_nothing_changes()
    {
        game.Step(60);
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            for (var i = 0; i < 20; i++) game.World.Frame(Time.Step);
        }));
    }

    [Fact]
    public void Escape_closes_the_front_window_only_also_while_a_field_has_the_focus()
    {
        game.Press("HeadIconBtn");
        game.Step(10);
        RoleSettingUI.Instance.changeSignPanel.Open(true);
        RoleSettingUI.Instance.changeSignInput.selected = true;
        game.PressEscape();
        Assert.Equal((true, false), (game.Exists("RoleSettingUI"), game.Exists("changeSignPanel")));
        game.PressEscape();
        Assert.False(game.Exists("RoleSettingUI"));
    }

    [Fact]
    public void Escape_says_no_to_a_question_and_then_cancels_the_form_behind_it()
    {
        GameClient.Instance.EditNameCD = 1;
        game.Press("HeadIconBtn");
        game.Press("EditBtn");
        RoleSettingUI.Instance.nickNameLabel.text = "Anna";
        game.Press("ReqNameOKBtn");
        game.StepUntil(() => game.Exists("MessageBoxUI"));
        game.PressEscape();
        Assert.Equal((false, true), (game.Exists("MessageBoxUI"), game.Exists("ReqNameOKBtn")));
        game.PressEscape();
        Assert.Equal((false, true), (game.Exists("ReqNameOKBtn"), game.Exists("RoleSettingUI")));
        Assert.Empty(game.Server.Sent<PBEditNickNameRequest>());
    }
}
