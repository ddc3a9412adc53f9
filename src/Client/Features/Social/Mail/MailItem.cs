using System.Globalization;

namespace Veloria.Client;

/// <summary>A mail's row in either tab.</summary>
public class MailItem : Component
{
    [FromLayout] UILabel MailTitle = null!, MailTime = null!;
    [FromLayout] SceneObject RedPoint = null!;
    [FromLayout] UISprite senderIcon = null!;

    string id = "";

    static readonly PressTable<MailItem> releases = new PressTable<MailItem>()
        .On("GetBtn", static row => MailNewUI.Instance.Collect(row.id))
        .On("ReadBtn", static row => MailNewUI.Instance.OpenMail(row.id));

    /// <summary>The sender's head; 0, which shows the fallback, where the mail names none.</summary>
    public static int IconOf(PBMail mail) => int.TryParse(mail.rIcon, CultureInfo.InvariantCulture, out var icon) ? icon : 0;

    public void OnGetPressMessageOver(SceneObject pressed) => releases.Run(this, pressed);

    public virtual void Show(PBMail mail)
    {
        id = mail.id;
        MailTitle.text = mail.title;
        MailTime.text = UIManager.Instance.GetTime(mail.create_time);
        RedPoint.Active = mail.open == 0;
        senderIcon.SetHead(IconOf(mail), "Clip");
    }
}

/// <summary>
/// The row of a mail with attachments. All rows are equally high, so more cells than a line holds get smaller; those beyond mostCells are
/// only seen in the opened mail.
/// </summary>
public sealed class MailItem1 : MailItem
{
    [FromLayout] UILabel MailContent = null!;
    [FromLayout] UIGrid ItemsParent = null!;

    /// <summary>Dots in the place of the last cell.</summary>
    [FromLayout] SceneObject more = null!;
    [FromLayout] int MaxRewards = 6, mostCells = 9;
    [FromLayout] float IconScale = 0.7f;

    /// <summary>Letters of the text that the row has room for.</summary>
    [FromLayout] int excerptLength = 80;

    public override void Show(PBMail mail)
    {
        base.Show(mail);
        var line = mail.content.Replace("\\n", " ").Replace('\n', ' ');
        MailContent.text = line.Length > excerptLength ? line[..excerptLength].TrimEnd() + "..." : line;
        ItemsParent.ClearActivedChild();
        more.Active = mail.rewards.Count > mostCells;
        foreach (var (index, attachment) in mail.rewards.Take(more.Active ? mostCells - 1 : mostCells).Index())
            RewardCell.Make(ItemsParent.Owner, MailNewUI.RewardOf(attachment), "ITEM_Base_" + Digits(index));
        var scale = IconScale * MaxRewards / Math.Clamp(mail.rewards.Count, MaxRewards, mostCells);
        ItemsParent.Owner.Scale = new(scale, scale, 1);
        ItemsParent.maxPerLine = Math.Max(mail.rewards.Count, 1);
        ItemsParent.Reposition();
    }
}

/// <summary>The row of a plain letter.</summary>
public sealed class MailItem2 : MailItem
{
    [FromLayout] UILabel FromName = null!;

    public override void Show(PBMail mail)
    {
        base.Show(mail);
        FromName.text = PlayerText.Escape(mail.rName);
    }
}
