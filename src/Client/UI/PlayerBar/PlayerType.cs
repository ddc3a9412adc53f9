namespace Veloria.Client;

/// <summary>What the player bar shows: gold, diamonds and stamina, or the first two.</summary>
public enum PlayerType { P_MoyDiTi = 1, P_MoyDi }
