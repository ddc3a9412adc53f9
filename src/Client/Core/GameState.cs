namespace Veloria.Client;

/// <summary>Where the player is: at the login, outside fights, or in one.</summary>
public enum GameState { GameState_Login, GameState_Room, GameState_Fight }
