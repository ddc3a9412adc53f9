namespace Veloria.Client;

/// <summary>A unit's portrait in the control bar of a replay.</summary>
public sealed class RecordPlayerInfoItem : UnitPortrait
{
    public void StartInfo(VActor unit, HpbarTweenColor hTColor)
    {
        Begin(unit.m_VTmpID, unit.m_VRoleData, hTColor);
        UpdateInfo(unit.mVHP, unit.mVHPMax);
    }
}
