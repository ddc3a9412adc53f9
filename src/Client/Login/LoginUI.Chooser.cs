namespace Veloria.Client;

// All servers, in groups of ten.
partial class LoginUI
{
    const int GroupSize = 10, GroupName = 171;

    /// <summary>The chosen group's row stands no lower than this when the chooser has opened.</summary>
    const float LowestGroup = -215;

    [FromLayout] SceneObject SelectServerObj = null!, ServerGroupObj = null!, ServerObj = null!;
    [FromLayout] UIGrid ServerGroupGridObj = null!, ServerGridObj = null!;
    [FromLayout] UIDraggablePanel ServerGroupDrag = null!;
    [FromLayout] UILabel LastServerID = null!, LastServerName = null!, LastServerState = null!;
    [FromLayout] Color SelColor = Color.White;

    [FromLayout] TweenScale WindowScale = null!;
    [FromLayout] AlphaChange TextAnim = null!, GroupTextAnim = null!;

    int SelGroup;

    /// <summary>The mark of each group's row.</summary>
    readonly Dictionary<int, UISprite> SelectedBg = [];

    void OpenChooser()
    {
        if (Client.mServerList.Count == 0) return;
        ServerListObj.Active = false;
        SelectServerObj.Active = true;
        ShowServers(faded: true);
        PlayTweenAnim(forward: true, nameof(OpenTextAnim));
    }

    /// <param name="faded">The rows can't be seen until they are faded in.</param>
    void ShowServers(bool faded)
    {
        SetServerGroupList(faded);
        SetServerList(faded);
    }

    void SetServerGroupList(bool faded)
    {
        SelectedBg.Clear();
        var count = Client.mServerList.Count;
        var groups = Enumerable.Range(0, (count + GroupSize - 1) / GroupSize).Reverse();
        // A list that comes while the player is choosing leaves open the group that they are reading.
        if (faded || SelGroup * GroupSize >= count) SelGroup = (IndexOf(SelHost) is >= 0 and var index ? index : count - 1) / GroupSize;
        ServerGroupGridObj.Fill(ServerGroupObj, groups, (row, group) =>
        {
            var first = group * GroupSize;
            row.SetText("Name", Dialogs.Text(GroupName, ("_Num1", Number(first + 1)), ("_Num2", Number(Math.Min(first + GroupSize, count)))));
            SelectedBg[group] = row.FindDeep("Selected")!.Get<UISprite>()!;
            SelectedBg[group].Owner.Active = group == SelGroup;
            Fade(row, faded);
        }, group => $"ServerGroupObj_{group}");
        ServerGroupDrag.ResetPosition();
    }

    void SetServerList(bool faded)
    {
        var servers = Client.mServerList;
        var chosen = IndexOf(SelHost);
        var first = SelGroup * GroupSize;
        ServerGridObj.Fill(ServerObj, Enumerable.Range(first, Math.Min(GroupSize, servers.Count - first)), (row, index) =>
        {
            row.SetText("Name", NameOf(servers[index]));
            row.SetText("State", GetServerState(servers[index].stat));
            // The grey of a closed server can't be read on the dark plate.
            row.Show("statePlate", servers[index].stat != ClosedServer);
            row.Show("Selected", index == chosen);
            if (index == chosen) row.FindDeep("Name")!.Get<UILabel>()!.color = SelColor;
            Fade(row, faded);
        }, index => $"ServerObj_{index}");
        // A player who hasn't entered any server, or one whose number this list can't contain, is offered the newest.
        if (lastHost == -1 || lastHost > servers.Count) lastHost = servers[selServer = GetNewServer()].area;
        SetLastServerInfo(lastHost);
    }

    static void Fade(SceneObject row, bool faded)
    {
        foreach (var widget in row.AllBelow<Widget>(inactive: true)) widget.alpha = faded ? 0 : 1;
    }

    void SetLastServerInfo(int serverId)
    {
        if (Client.mServerList.Find(server => server.area == serverId) is not { } last) return;
        LastServerID.text = "";
        LastServerName.text = NameOf(last);
        LastServerState.text = GetServerState(last.stat);
        SelectServerObj.Show("lastStatePlate", last.stat != ClosedServer);
        Watch(last);
    }

    void SetSelectedBg(int key)
    {
        foreach (var (group, mark) in SelectedBg)
        {
            mark.Owner.Active = group == key;
            mark.alpha = group == key ? 1 : 0;
        }
    }

    // --- choosing ---

    void ChooseGroup(int group)
    {
        if (group == SelGroup) return;
        SelGroup = group;
        SetSelectedBg(group);
        SetServerList(faded: false);
    }

    void Choose(int index)
    {
        selServer = index;
        SelHost = Client.mServerList[index].area;
        CloseTextAnim();
    }

    void ChooseLast()
    {
        if (IndexOf(lastHost) is >= 0 and var index) selServer = index;
        SelHost = lastHost;
        SetSelectedBg(selServer / GroupSize);
        CloseTextAnim();
    }

    // --- the window swells up, then its rows appear; it closes the other way round ---

    void OpenTextAnim()
    {
        PlaySelfAnim(TextAnim, forward: true, nameof(OpenLastServerAnim));
        PlaySelfAnim(GroupTextAnim, forward: true);
    }

    /// <summary>Scrolls to the chosen group where it stands out of sight.</summary>
    void OpenLastServerAnim()
    {
        var below = LowestGroup - SelectedBg[SelGroup].Owner.WorldPosition.Y;
        if (below > 0) ServerGroupDrag.MoveByWorld(new(0, below, 0));
    }

    void CloseTextAnim()
    {
        PlaySelfAnim(TextAnim, forward: false, nameof(CloseWindowAnim));
        PlaySelfAnim(GroupTextAnim, forward: false);
    }

    /// <summary>Hides the chooser after a while, without its closing animation.</summary>
    public void CloseSelectServerObj(float time, Action? callback = null) => Schedule(() =>
    {
        SelectServerObj.Active = false;
        callback?.Invoke();
    }, time);

    void CloseWindowAnim() => PlayTweenAnim(forward: false, nameof(CloseAnimAll));

    void CloseAnimAll()
    {
        ServerGroupDrag.ResetPosition();
        SelectServerObj.Active = false;
        OpenServerList();
    }

    void PlayTweenAnim(bool forward, string callback)
    {
        WindowScale.eventReceiver = Owner;
        WindowScale.callWhenFinished = callback;
        WindowScale.Play(forward);
    }

    void PlaySelfAnim(AlphaChange anim, bool forward, string callback = "")
    {
        anim.Enabled = true;
        anim.eventReceiver = Owner;
        anim.callWhenFinished = callback;
        // If the chooser was hidden without its closing animation, the next fade would otherwise run backwards.
        if (forward)
        {
            anim.factor = 0;
            anim.m_speed = MathF.Abs(anim.m_speed);
        }
        anim.Play(forward);
    }
}
