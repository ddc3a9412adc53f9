using static Veloria.Client.TypeOfDiamondDungeon;

namespace Veloria.Client;

public enum TypeOfDiamondDungeon { COMPLETED, UNCOMPLETE_LOCKED, UNCOMPLETE_UNLOCK }

/// <summary>How far the book is read: the server has an entry for each page that is begun, and in it a status for each cleared stage.</summary>
public sealed class BookProgress(List<PBBookInfo> pages)
{
    /// <summary>The last page that can be opened; one more than the book has when all are finished.</summary>
    public int LastReached => pages.Count == 0 || IsFinished(pages.Count) ? pages.Count + 1 : pages.Count;

    public PBBookInfo? Entry(int page) => pages.ElementAtOrDefault(page - 1);

    public bool IsFinished(int page) => Entry(page)?.status.Count >= BookDungeon.Stages;

    public bool HasReward(int page) => Entry(page) is { getReward: not 0 };

    public TypeOfDiamondDungeon CheckDungeonType(int page, int stage)
    {
        if (page < 1 || stage < 0) return UNCOMPLETE_LOCKED;
        if (Entry(page) is not { status.Count: var cleared }) return stage == 0 && page == LastReached ? UNCOMPLETE_UNLOCK : UNCOMPLETE_LOCKED;
        return stage == 0 || stage < cleared ? COMPLETED : stage == cleared ? UNCOMPLETE_UNLOCK : UNCOMPLETE_LOCKED;
    }
}
