namespace Veloria.Protocol;

/// <summary>Which data the server declares out of date.</summary>
public enum RefreshNotice { NOTICE_0AM, NOTICE_SHOP, NOTICE_TEAMBUY }
