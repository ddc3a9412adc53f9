using System.Globalization;

namespace Veloria.Client;

/// <summary>The poster of a guild task.</summary>
public sealed class GuildTaskItemInfo : Component
{
    [FromLayout] UILabel taskName = null!, taskProgress = null!;
    [FromLayout] UISprite taskIco = null!, taskLevel = null!;
    [FromLayout] UIFilledSprite taskProgressBar = null!;
    [FromLayout] SceneObject doneStamp = null!;

    /// <summary>The share of the boss's life that is taken. Only a fallen boss reads 100.0%.</summary>
    public static void ShowProgress(PBGuildTaskNew task, UILabel label, UIFilledSprite bar)
    {
        var taken = task.total > 0 ? (double)(task.total - task.life) / task.total : 0;
        var percent = (taken * 100).ToString("F1", CultureInfo.InvariantCulture);
        label.text = (percent == "100.0" && task.life > 0 ? "99.9" : percent) + "%";
        bar.fillAmount = (float)taken;
    }

    public void InitTaskItemInfo(GuildTaskInfo info, PBGuildTaskNew task)
    {
        taskName.text = info.mName;
        if (int.TryParse(info.mIco, CultureInfo.InvariantCulture, out var role) && RoleTable.Instance.getRoleData(role) is { } boss)
            taskIco.SetHead(boss.mHeadID);
        taskLevel.spriteName = "Q_" + info.mLevel;
        taskLevel.MakePixelPerfect();
        ShowProgress(task, taskProgress, taskProgressBar);
        doneStamp.Active = task.life <= 0;
    }
}
