using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// The auto switch, and the speed of fights on auto.
partial class RoleControl
{
    const float TripleGameSpeed = 2;
    const int ArenaIsAuto = 155, JewelIsAuto = 2419, GuildIsAuto = 2365, DoubleClosed = 480, TripleClosed = 481;

    public UISprite m_AutoBtn = null!, SpeedSprite = null!;
    public SceneObject SpeedObj = null!;

    /// <summary>Fade the plate and the words that say why a fight stays on auto.</summary>
    public TweenColor PVPTip1 = null!, PVPTip2 = null!;
    public UILabel autoTipsLabel = null!;

    bool bAuto, bAddFirst;
    float mRunSpeed = Global.NorGameSpeed;

    public bool Auto => bAuto;
    public float RunSpeed => mRunSpeed;

    /// <summary>The time scale of the running fight.</summary>
    public float GameSpeed => bAuto ? mRunSpeed : Global.NorGameSpeed;

    public int getRunSpeed => mRunSpeed >= TripleGameSpeed ? 3 : mRunSpeed > Global.NorGameSpeed ? 2 : 1;

    SceneObject AutoGroup => m_AutoBtn.Owner.Parent!;

    void ResetSpeed()
    {
        bAddFirst = true;
        // Fresh settings say 1, which would make auto slower than steering.
        mRunSpeed = Math.Clamp(Client.GameSetting.GameSpeed, Global.NorGameSpeed, TripleGameSpeed);
        RestTip(PVPTip1);
        RestTip(PVPTip2);

        static void RestTip(TweenColor tip) => (tip.Enabled, tip.Get<Widget>()!.color) = (false, tip.to);
    }

    void PressAuto()
    {
        int? forced = Fight.FightType switch
        {
            FightType_PVP => ArenaIsAuto, FightType_Jewel => JewelIsAuto, FightType_Guild => GuildIsAuto, _ => null,
        };
        if (forced is { } text)
        {
            autoTipsLabel.text = Dialogs.Text(text);
            PVPTip1.Replay();
            PVPTip2.Replay();
        }
        else if (Gates.Pass(OpenUILevel.AUTO_FIGHT)) SetAuto();
    }

    public void SetAuto()
    {
        if (Hero is not { } hero) return;
        hero.setAuto(!hero.Auto);
        hero.setAtk(false);
        Fight.PetPlayerCtrl?.SetPetAuto(hero.Auto);
        setControlBtn(!hero.Auto);
    }

    /// <param name="bOpen">The player steers; otherwise the hero fights on auto.</param>
    public void setControlBtn(bool bOpen)
    {
        bAuto = !bOpen;
        foreach (var button in m_RoleAtkBtn) button.clickEnabled = bOpen;
        petAtkBtn.clickEnabled = bOpen;
        RestPad();
        bRoleMove = bNorAtk = attackLetGo = false;
        m_AutoBtn.spriteName = bOpen ? "AN-auto1" : "AN-auto2";
        SpeedObj.Active = bAuto;
        // The stored choice also holds in stages that offer no switch; there must be a way out of it.
        if (bAuto) AutoGroup.Active = true;
        if (bAuto && !Gates.IsOpen(OpenUILevel.FIGHT_DOUBLE_TIME)) mRunSpeed = Global.NorGameSpeed;
        else if (bAuto && !Gates.IsOpen(OpenUILevel.FIGHT_THREE_TIME)) mRunSpeed = MathF.Min(mRunSpeed, Global.DoulbeGameSpeed);
        ApplySpeed();
    }

    void PressSpeed()
    {
        if (Fight.FightState != FightState_SlowPlay) ChangeSpeed();
    }

    public void ChangeSpeed()
    {
        mRunSpeed = mRunSpeed switch
        {
            Global.NorGameSpeed => AfterNormalSpeed(),
            Global.DoulbeGameSpeed => AfterDoubleSpeed(),
            _ => Global.NorGameSpeed,
        };
        ApplySpeed();
    }

    static float AfterNormalSpeed()
    {
        if (Gates.IsOpen(OpenUILevel.FIGHT_DOUBLE_TIME)) return Global.DoulbeGameSpeed;
        if (Client.m_PlayerInfo?.vip >= 1) return TripleGameSpeed;
        Dialogs.Tip(DoubleClosed);
        return Global.NorGameSpeed;
    }

    /// <summary>Where the top speed is closed, one press says so and the next leads back to the normal one.</summary>
    float AfterDoubleSpeed()
    {
        if (Gates.IsOpen(OpenUILevel.FIGHT_THREE_TIME)) return TripleGameSpeed;
        var tell = bAddFirst;
        bAddFirst = !bAddFirst;
        if (tell) Dialogs.Tip(TripleClosed);
        return tell ? Global.DoulbeGameSpeed : Global.NorGameSpeed;
    }

    void ApplySpeed()
    {
        SpeedSprite.spriteName = "speed" + Digits(getRunSpeed);
        // These states have a pace of their own; whoever ends them asks for GameSpeed.
        if (Fight.FightState is FightState_Pause or FightState_ShowSkill or FightState_SlowPlay or FightState_PlayStory) return;
        Time.Scale = GameSpeed;
    }
}
