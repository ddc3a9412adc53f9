namespace Veloria.Rules;

/// <summary>A unit as the server hears of it when a fight is over.</summary>
public interface IFightUnit
{
    RoleData? RoleData { get; }
    long NowHP { get; }
}
