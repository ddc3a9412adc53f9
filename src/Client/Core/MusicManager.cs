namespace Veloria.Client;

/// <summary>Plays one piece of music at a time. Each purpose has one clip, which lists of assets bring.</summary>
public sealed partial class MusicManager
{
    /// <summary>Clips that the start loads, with what they are for.</summary>
    static readonly (string Name, MusicType Type)[] mDownloadList =
    [
        ("Login", MusicType.Misic_Login), ("Win", MusicType.Misic_Win), ("Fail", MusicType.Misic_Fail),
        ("PVPLoading", MusicType.Misic_PKLoading), ("WorldBoss", MusicType.Misic_None), ("Tower", MusicType.Misic_Tower),
    ];

    readonly AudioSource mAudioSource = new SceneObject("MusicManager").Add<AudioSource>();
    readonly Dictionary<MusicType, SoundClip> mMusicDic = [];
    int mFightID, mRoomID;

    public static MusicManager Instance => Registry.Current.Get<MusicManager>();

    public MusicType mPlayType { get; private set; }

    /// <param name="bReplay">Begin anew where the same music plays already.</param>
    public void PlayMusic(MusicType playType, bool bReplay)
    {
        if (playType == mPlayType && !bReplay) return;
        if (playType == MusicType.Misic_None) StopPlay();
        // Without a clip the music before goes on.
        if (!mMusicDic.TryGetValue(playType, out var clip)) return;
        mAudioSource.clip = clip;
        mAudioSource.loop = playType != MusicType.Misic_PKLoading;
        mAudioSource.volume = 1;
        mAudioSource.Play();
        mPlayType = playType;
    }

    public void StopPlay()
    {
        mPlayType = MusicType.Misic_None;
        mAudioSource.Stop();
    }

    /// <summary>0..1, until another clip starts.</summary>
    public void SetVolume(float volume) => mAudioSource.volume = volume;

    public void addDownloadInfo(LoadList DownloadList)
    {
        foreach (var (name, type) in mDownloadList) Add(DownloadList, name, "Music/" + name, type);
    }

    /// <summary>A dungeon's music; it is already there when the last fight had the same.</summary>
    public void addFightMusic(LoadList DownloadList, int id)
    {
        if (id == mFightID) return;
        Renew(DownloadList, "Music/Fight" + id, MusicType.Misic_Fight);
        mFightID = id;
    }

    public void addPKFightMusic(LoadList DownloadList) => AddOtherFight(DownloadList, "Music/PKFight");

    public void addWorldBossMusic(LoadList DownloadList) => AddOtherFight(DownloadList, "Music/WorldBoss");

    void AddOtherFight(LoadList list, string path)
    {
        Renew(list, path, MusicType.Misic_Fight);
        mFightID = 0;
    }

    /// <summary>
    /// Adds the music of the home screen: one of three pieces, never the same twice in a row, or on festival days the festival's.
    /// </summary>
    public void addRoomMusic(LoadList DownloadList)
    {
        var last = mRoomID;
        while (mRoomID == last) mRoomID = World.Current.Looks.Range(1, 4);
        Renew(DownloadList, IsFestival() ? "Music/FestivalBGM" : "Music/Room" + mRoomID, MusicType.Misic_Room);
    }

    void Renew(LoadList list, string path, MusicType type)
    {
        mMusicDic.Remove(type);
        Add(list, path, path, type);
    }

    void Add(LoadList list, string key, string path, MusicType type) => list.Add(key, new()
    {
        DownLoadPath = path,
        callback = clip =>
        {
            if (type != MusicType.Misic_None) mMusicDic[type] = (SoundClip)clip;
        },
    });
}
