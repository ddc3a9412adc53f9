namespace Veloria.Engine;

/// <summary>Lays a title out along an arc, a label a letter, with the top of the arc where the object stood.</summary>
public sealed class SetLab : Component
{
    /// <summary>Asks for the title to be laid out anew in the next frame.</summary>
    public bool bReset;

    /// <summary>Radius of the arc.</summary>
    public int hight;

    /// <summary>Degrees that the arc spans.</summary>
    public int AllRota = 120;

    public string LabInfo = "";

    /// <summary>Template of one letter, with a label on it or below.</summary>
    public SceneObject? BaseLab;

    public List<SceneObject> LabList = [];

    protected internal override void Frame()
    {
        if (!bReset) return;
        bReset = false;
        SetLabInfo();
        ResetPos();
    }

    public void SetLabInfo()
    {
        ClearLab();
        if (BaseLab == null) return;
        BaseLab.Active = false;
        for (var i = 0; i < LabInfo.Length;)
        {
            Markup.CodeAt(LabInfo, i, out var length);
            var letter = BaseLab.Copy(Owner);
            letter.Active = true;
            if (letter.GetBelow<UILabel>() is { } label) label.text = LabInfo.Substring(i, length);
            LabList.Add(letter);
            i += length;
        }
    }

    public void ResetPos()
    {
        if (LabList.Count < 2)
        {
            ClearLab();
            return;
        }
        var centres = Centres();
        for (var i = 0; i < LabList.Count; i++)
        {
            var letter = LabList[i];
            if (letter.GetBelow<UILabel>()?.Owner is { } label) label.Position = new(0, hight, label.Position.Z);
            letter.Position = default;
            letter.Rotation = new(0, 0, AllRota / 2 - AllRota * centres[i] / centres[^1]);
        }
        Owner.Position = new(0, -hight, 0);
    }

    /// <summary>Where each letter's middle lies in the written line, from that of the first: narrow letters stand closer together.</summary>
    float[] Centres()
    {
        var widths = LabList.ConvertAll(static letter => letter.GetBelow<UILabel>()?.relativeSize.X ?? 0);
        var centres = new float[widths.Count];
        for (var i = 1; i < centres.Length; i++)
            centres[i] = centres[i - 1] + Math.Max((widths[i - 1] + widths[i]) / 2, 0.01f);
        return centres;
    }

    public void ClearLab()
    {
        foreach (var letter in LabList) letter.DestroyNow();
        LabList.Clear();
    }
}
