namespace Veloria.Client;

/// <summary>A row of the list of friend bosses. It counts its boss's stay down, and has it taken off the list at the end.</summary>
public sealed class BossListTime : Component
{
    [FromLayout] UILabel FinderName = null!, ExpeditionNum = null!, BossNameLab = null!;
    [FromLayout] Countdown RestTime = null!;
    [FromLayout] RoleHeadBase HeadObj = null!;
    [FromLayout] SceneObject fightBtn = null!;

    /// <param name="number">The row's place in the list, from 1.</param>
    public void Show(PBWorldBoss boss, WorldBoss kind, int number)
    {
        Owner.Name = "BossList_" + Digits(number);
        fightBtn.Name = "fightBtn" + Digits(number);
        FinderName.text = PlayerText.Escape(boss.name);
        ExpeditionNum.text = $"{Digits(boss.num)}/{Digits(boss.max)}";
        BossNameLab.ShowBossName(kind);
        HeadObj.SetWorldBoss(kind);
        RestTime.Until(boss.end, over: static () => BossUI.Existing?.RemoveExpiredSoon());
    }
}
