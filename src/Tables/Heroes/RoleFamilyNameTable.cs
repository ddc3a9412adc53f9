/*
 * Offers family names by a caller's draw or by zero-based place.
 */
namespace Veloria.Tables;

public sealed class RoleFamilyNameTable() : NameTable<RoleFamilyNameTable>("rolefamilyNameTable")
{
    public string? getFamilyName(Func<int, int> draw) => Draw(draw);

    public string? getFamilyName(int id) => At(id);
}
