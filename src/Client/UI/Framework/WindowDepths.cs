namespace Veloria.Client;

/// <summary>
/// Where windows stand, so that each covers what it must; smaller is nearer. A popup stands 100 nearer than the window
/// that it belongs to.
/// </summary>
static class WindowDepths
{
    public static readonly IReadOnlyDictionary<string, float> All = new Dictionary<string, float>
    {
        ["MainUI"] = 800, ["MainBtnUI"] = 50,
        ["MessageBoxUI/BoxObj"] = -1900, ["MessageInputUI"] = -1900, ["MessageWorldBossUI"] = -1900,
        ["WaitingUI"] = -2300, ["ShowTipsUI"] = -2600,
    };
}
