using static Veloria.Client.FightState;
using static Veloria.Rules.eFightType;

namespace Veloria.Client;

// The auto switch, and the speed of fights on auto.
partial class RoleControl
{
    const int ArenaIsAuto = 155, JewelIsAuto = 2419, GuildIsAuto = 2365;

    [FromLayout] UISprite m_AutoBtn = null!;
    public UISprite SpeedSprite = null!;
    [FromLayout] SceneObject SpeedObj = null!;

    /// <summary>Fade the plate and the words that say why a fight stays on auto.</summary>
    [FromLayout] TweenColor PVPTip1 = null!, PVPTip2 = null!;
    [FromLayout] UILabel autoTipsLabel = null!;

    readonly FightSpeed speed = new();
    bool bAuto;

    public bool Auto => bAuto;
    public float RunSpeed => speed.Value;

    /// <summary>The time scale of the running fight.</summary>
    public float GameSpeed => bAuto ? RunSpeed : Global.NorGameSpeed;

    SceneObject AutoGroup => m_AutoBtn.Owner.Parent!;

    void ResetSpeed()
    {
        speed.Recall();
        RestTip(PVPTip1);
        RestTip(PVPTip2);
    }

    internal static void RestTip(TweenColor tip) => (tip.Enabled, tip.Get<Widget>()!.color) = (false, tip.to);

    /// <summary>The text that says why a kind of fight can't be steered.</summary>
    internal static int? WhyOnAuto(eFightType type) => type switch
    {
        FightType_PVP => ArenaIsAuto,
        FightType_Jewel => JewelIsAuto,
        FightType_Guild => GuildIsAuto,
        _ => null,
    };

    void PressAuto()
    {
        if (WhyOnAuto(Fight.FightType) is { } text)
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
        if (bAuto) speed.KeepToGates();
        ApplySpeed();
    }

    void PressSpeed()
    {
        if (Fight.FightState != FightState_SlowPlay) ChangeSpeed();
    }

    public void ChangeSpeed()
    {
        speed.Change();
        ApplySpeed();
    }

    void ApplySpeed()
    {
        speed.ShowOn(SpeedSprite);
        // These states have a pace of their own; whoever ends them asks for GameSpeed.
        if (Fight.FightState is FightState_Pause or FightState_ShowSkill or FightState_SlowPlay or FightState_PlayStory) return;
        Time.Scale = GameSpeed;
    }
}
