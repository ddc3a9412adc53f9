namespace Veloria.Client;

/// <summary>What music is for.</summary>
public enum MusicType { Misic_None, Misic_Login, Misic_Room, Misic_Fight, Misic_Win, Misic_Fail, Misic_PKLoading, Misic_Tower, Misic_Festival }
