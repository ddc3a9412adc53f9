namespace Veloria.Client;

/// <summary>What the server says has grown old.</summary>
public enum RefreshNotice { NOTICE_0AM, NOTICE_SHOP, NOTICE_TEAMBUY }
