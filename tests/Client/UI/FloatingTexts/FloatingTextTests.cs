using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.UI.FloatingTexts;

public sealed class FloatingTextTests : WindowTest
{
    static TextAnimationManager Texts => TextAnimationManager.Instance;

    void Open()
    {
        Windows.OpenUI("TextAnimationUI");
        Step();
    }

    static void Next(float seconds) => Texts.SetAnimationAttr(StartPosType.SetSelfPos, AnimationType.Pos, new(0, 50, 0), 0, seconds, 0, 0);

    [Fact]
    public void A_result_holds_its_button_off_and_reports_once()
    {
        Open();
        var button = new SceneObject("go", UIManager.UIManagerObj).Add<MobUIClickButton>();
        var played = 0;
        Next(1);
        Texts.RecordNeedControlObj([button.Owner], 0.5f, () => played++, null);
        Texts.PlayUpStarTextAnimation(new("a", "b"));
        Texts.PlayUpStarTextAnimation(new("c", "d"));
        Step(9);
        Assert.False(button.clickEnabled);
        Step(2);
        Assert.True(button.clickEnabled);
        Assert.Equal(0, played);
        Step(10);
        Assert.Equal(1, played);
        Assert.All(Texts.CurrentUIAnimationInfo, panel => Assert.False(panel.Alive));
    }

    [Theory]
    [InlineData(60)]
    [InlineData(-60)]
    public void Results_that_come_together_do_not_cover_each_other(float second)
    {
        Open();
        Texts.Aim(default, default, seconds: 2);
        Texts.PlayUpStarTextAnimation(new("a", "b\nc\nd"));
        Texts.Aim(new(0, second, 0), default, seconds: 2);
        Texts.PlayUpStarTextAnimation(new("e", "f\ng\nh"));
        Step();
        var plates = Texts.CurrentUIAnimationInfo.ConvertAll(static panel => panel.GetBelow<TextPlate>()!.Owner);
        var (upper, lower) = second > 0 ? (plates[1], plates[0]) : (plates[0], plates[1]);
        Assert.True(upper.WorldPosition.Y - upper.Scale.Y > lower.WorldPosition.Y);
    }

    [Theory]
    [InlineData(1136, 640, -272)]
    [InlineData(1024, 768, -224)]
    public void Result_beside_a_window_moves_in_from_the_edge_of_a_narrow_screen(int width, int height, float expected)
    {
        Open();
        World.Service<WindowSpace>().Resize(width, height);
        Texts.Aim(new(-272, 0, 0), default, seconds: 2);
        Texts.PlayUpStarTextAnimation(new("a", "b"));
        Step();
        Assert.Equal(expected, Assert.Single(Texts.CurrentUIAnimationInfo).WorldPosition.X, 1f);
    }

    [Fact]
    public void A_callback_may_start_the_next_result()
    {
        Open();
        var told = new List<string>();
        Next(1);
        Texts.RecordNeedControlObj(null, 1, null, () =>
        {
            told.Add("cleared");
            Texts.RecordNeedControlObj(null, 1, () => told.Add("played"), null);
            Texts.PlayCommonTextAnimation("next", 30, needClearFrontAni: false);
        });
        Texts.PlayCommonTextAnimation("first", 30, needClearFrontAni: false);
        Texts.ClearCurrentUIAnimationInfo();
        Step();
        Assert.Equal("next", Assert.Single(Texts.grid.Owner.AllBelow<UILabel>()).text);
        Step(20);
        Assert.Equal(["cleared", "played"], told);
    }

    [Fact]
    public void Floating_text_stays_at_its_start_during_the_delay_and_then_moves()
    {
        Open();
        Texts.SetAnimationAttr(StartPosType.SetSelfPos, AnimationType.Pos_Alpha, new(0, 50, 0), delay: 0.5f, 1, 1, 0);
        Texts.SetTweenPosAttr(Vector3.Zero, new(0, 100, 0));
        Texts.SetTweenAlphaAttr(1, 0);
        Texts.PlayCommonTextAnimation("up", 30, true);
        var text = Texts.CurrentUIAnimationInfo[0];
        Step(9);
        Assert.Equal(50, text.Position.Y);
        Step(11);
        Assert.InRange(text.Position.Y, 40, 60);
        Assert.InRange(text.Get<UILabel>()!.alpha, 0.4f, 0.6f);
        Step(12);
        Assert.False(text.Alive);
    }

    [Fact]
    public void The_summary_tells_all_changes_and_forgets_them()
    {
        LogWatch.Expect("no place for changes of ATTR_FightMax");
        AddTexts((3300, "Life"), (3301, "Attack"), (3303, "Critical"));
        Open();
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_CRITICAL, 250, 0);
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_LIFE, 30, 0);
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_LIFE, -50, 0);
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_ATTACK, 4, 0);
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_ATTACK, -4, 0);
        Texts.CalculateRoleAttrList(RoleATTR.ATTR_FightMax, 1, 0);
        Texts.PlayRecordRoleAttrInfoAnimation();
        var summary = Texts.RecordAnimation[0];
        Assert.Equal("[ff0000]Life -20[-]\n[00ff00]Critical +2.5%[-]\n", summary.Get<UILabel>()!.text);
        Step(62);
        Assert.False(summary.Alive);
        Assert.All(Texts.strongTextList, change => Assert.Equal(0, change.attrNum));
    }

    [Theory]
    [InlineData(RoleATTR.ATTR_BLOCK_DAMAGE, 300, "[ff0000]name +3%[-]")]
    [InlineData(RoleATTR.ATTR_BLOCK_DAMAGE, -5, "[00ff00]name -0.05%[-]")]
    [InlineData(RoleATTR.ATTR_MOVE_SPEED, 12345678, "[00ff00]name +12345678[-]")]
    [InlineData(RoleATTR.ATTR_LIFE_LEVEL, 5, "[00ff00]")]
    [InlineData(RoleATTR.ATTR_ATTACK, 0, "")]
    public void Attribute_change_is_written_with_name_sign_and_amount(RoleATTR kind, float change, string line)
    {
        AddTexts((3316, "name"), (3317, "name"));
        Assert.Equal(line, new ActorAttrNum(kind, change).ToString());
    }

    [Fact]
    public void A_suit_tells_what_it_adds_to_the_one_before()
    {
        AddTexts((3300, "Life"), (5853, "Set N"));
        IntensifySuitTable.Instance.LoadIntensifySuitTable("mLevel\n10\t0\t100\t-1\t0\t-1\t0\n20\t0\t250\t-1\t0\t-1\t0");
        Open();
        Texts.PlayIntensifySuitPrefabsAnimation(IntensifySuitTable.Instance.GetIntensifySuitByID(1), 101);
        var panel = Texts.CurrentUIAnimationInfo[0];
        Assert.Equal(["Set 20", "[00ff00]Life +150[-]"], panel.AllBelow<UILabel>().Select(label => label.text));
        Assert.Equal(150, Texts.strongTextList[0].attrNum);
    }

    [Fact]
    public void AlphaChange_of_type_0_fades_back_at_the_next_play()
    {
        var thing = new SceneObject("thing");
        var sprite = new SceneObject("sprite", thing).Add<UISprite>();
        var fade = (AlphaChange)thing.Add(new AlphaChange { m_from = 0.2f, m_to = 1, m_speed = 2 });
        Assert.Equal(0.2f, sprite.alpha);
        Step(12);
        Assert.Equal((1, false), (sprite.alpha, fade.bStart));
        fade.Play(true);
        Step(5);
        Assert.InRange(sprite.alpha, 0.5f, 0.8f);
        Step(8);
        Assert.Equal(0.2f, sprite.alpha, 0.001f);
    }
}
