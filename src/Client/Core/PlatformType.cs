namespace Veloria.Client;

/// <summary>The edition of the build. Texts, layouts, goods and what a platform is told depend on it.</summary>
public enum PlatformType
{
    Dravik, Morvane,
    KaravAndroid, KaravIOS,
    LomenAndroid, LomenIOS, LomenAndroidCard,
    MirshAndroid, MirshIOS, MirshCard,
    NevaAndroid, NevaIOS, NevaCard,
    RukoAndroid, RukoIOS, RukoCard,
    SalbAndroid, SalbIOS,
}
