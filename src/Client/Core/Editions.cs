using static Veloria.Client.PlatformType;

namespace Veloria.Client;

/// <summary>The families of editions, and what several of them have in common.</summary>
public static class Editions
{
    extension(PlatformType edition)
    {
        public bool IsLomen => edition is >= LomenAndroid and <= LomenAndroidCard;
        public bool IsNeva => edition is >= NevaAndroid and <= NevaCard;
        public bool IsRuko => edition is >= RukoAndroid and <= RukoCard;
        public bool IsSalb => edition is SalbAndroid or SalbIOS;

        /// <summary>
        /// The edition's language has an alphabet, so names may have more letters, and vertical captions are rotated instead of stacked.
        /// </summary>
        public bool HasLongWords => edition.IsLomen || edition >= NevaAndroid;

        /// <summary>An amount swells for a moment when it changes.</summary>
        public bool AnimatesAmounts => edition < RukoAndroid;
    }
}
