using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Veloria.Client;

// Numbers that count up or down when they change.
partial class GameClient
{
    const int TenThousand = 10_000, TenThousands = 4000;

    public readonly List<ChangeNumInfo> mChangeNumList = [];

    /// <summary>Digits; from a million on, ten thousands with their sign.</summary>
    public string GetNumeral(int fightpoint) => GetNumeralByLong(fightpoint);

    public string GetNumeralByLong(long num) => num < 1_000_000 ? Digits(num) : Digits(num / TenThousand) + Dialogs.Text(TenThousands);

    /// <summary>Shows an amount of a currency, centred on a place; a change is counted before the player's eyes.</summary>
    /// <param name="gamObj">The panel that shows the label. While it is hidden nothing is counted.</param>
    public void SetChangeLabAni(SceneObject gamObj, UILabel lab, float startPos, int nowNum)
    {
        var text = GetNumeral(nowNum);
        if (!Moves(gamObj, lab, startPos, text, out var animation)) return;
        if (!animation.IsPlaying() && Platform.AnimatesAmounts) animation.Play("NumChange");
        var shown = lab.text;
        lab.text = text;
        ResetMoneyPos(lab, startPos);
        lab.text = shown;
        ChangeNum(lab, nowNum);
    }

    /// <summary>The same for a plain number that stays where it is.</summary>
    public void SetChangeLabAni1(SceneObject gamObj, UILabel lab, float startPos, int nowNum)
    {
        if (!Moves(gamObj, lab, startPos, Digits(nowNum), out var animation)) return;
        if (!animation.IsPlaying()) animation.Play();
        ChangeNum(lab, nowNum);
    }

    /// <summary>Whether a label has something to count. One that can't, or that nobody sees, just takes the text.</summary>
    bool Moves(SceneObject panel, UILabel lab, float startPos, string text, [NotNullWhen(true)] out Animation? animation)
    {
        animation = lab.Get<Animation>();
        var first = lab.text == "";
        if (!first && lab.text != text && animation != null && panel.Active) return true;
        // It may still be counting to an earlier number.
        StopCounting(lab);
        lab.text = text;
        if (first) ResetMoneyPos(lab, startPos);
        return false;
    }

    public void StopCounting(UILabel lab) => mChangeNumList.RemoveAll(change => change.PlayNumLab == lab);

    /// <summary>Counts from what the label shows now, also when it is counting already.</summary>
    public void ChangeNum(UILabel lab, int nowNum)
    {
        StopCounting(lab);
        if (NumberOn(lab) is not { } old)
        {
            lab.text = GetNumeral(nowNum);
            return;
        }
        var way = Math.Abs(nowNum - old);
        mChangeNumList.Add(new()
        {
            PlayNumLab = lab, OldNum = old, NewNum = nowNum, isAdd = old < nowNum, tempNum = way, sNum = Math.Max(way / 10, 1),
        });
    }

    long? NumberOn(UILabel lab)
    {
        var sign = Dialogs.Text(TenThousands);
        var large = sign != "" && lab.text.Contains(sign);
        var digits = large ? lab.text.Replace(sign, "") : lab.text;
        if (!int.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)) return null;
        return large ? (long)number * TenThousand : number;
    }

    void PlayChangeNum()
    {
        mChangeNumList.RemoveAll(static change => !change.isPlayChangeNum || !change.PlayNumLab.Alive);
        foreach (var change in mChangeNumList)
        {
            change.tempNum -= change.sNum;
            change.isPlayChangeNum = change.tempNum >= 0;
            change.OldNum = !change.isPlayChangeNum ? change.NewNum : change.isAdd ? change.OldNum + change.sNum : change.OldNum - change.sNum;
            change.PlayNumLab.text = GetNumeralByLong(change.OldNum);
        }
    }

    /// <summary>Centres a label on a place, whichever way its text grows.</summary>
    public void ResetMoneyPos(UILabel lab, float startPos) =>
        lab.Owner.Position = lab.Owner.Position with { X = startPos - lab.relativeSize.X * lab.Owner.Scale.X / 2 };
}
