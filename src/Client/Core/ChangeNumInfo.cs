namespace Veloria.Client;

/// <summary>A label that counts from one number to another.</summary>
public sealed class ChangeNumInfo
{
    /// <summary>Off when the last number has been shown.</summary>
    public bool isPlayChangeNum = true;

    public bool isAdd;

    /// <summary>How far it has still to count.</summary>
    public long tempNum;

    /// <summary>What it shows now and in the end.</summary>
    public long OldNum, NewNum;

    /// <summary>How far it goes in a fixed step.</summary>
    public long sNum;

    public required UILabel PlayNumLab;
}
