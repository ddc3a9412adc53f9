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
        var step = (float)AllRota / (LabList.Count - 1);
        for (var i = 0; i < LabList.Count; i++)
        {
            var letter = LabList[i];
            if (letter.GetBelow<UILabel>()?.Owner is { } label) label.Position = new(0, hight, label.Position.Z);
            letter.Position = default;
            letter.Rotation = new(0, 0, AllRota / 2 - step * i);
        }
        Owner.Position = new(0, -hight, 0);
    }

    public void ClearLab()
    {
        foreach (var letter in LabList) letter.DestroyNow();
        LabList.Clear();
    }
}
