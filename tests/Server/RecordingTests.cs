using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

public class RecordingTests : ServerTest
{
    const string NotYours = "Only your last fight can be recorded, once.", Gone = "This recording is gone.";

    string[] Files => Directory.GetFiles(Path.Combine(Folder, "recordings"));

    static string Upload(TestPlayer player, int id, int length = 3) =>
        player.ResultOf(new PBRecordUploadRequest { rid = id, record = [.. Enumerable.Repeat((byte)id, length)] });

    static string Download(TestPlayer player, int id) => player.ResultOf(new PBRecordDownloadRequest { record = id });

    int UploadShared(TestPlayer ann)
    {
        var id = Server.ReserveRecording("ann");
        Server.ShareRecording("ann", id);
        Assert.Equal("", Upload(ann, id));
        return id;
    }

    [Fact]
    public void A_shared_recording_outlives_a_restart_and_reaches_another_player()
    {
        var id = UploadShared(VeteranPlayer());
        Restart();
        var reply = VeteranPlayer("bo").Ask<PBRecordDownloadResponse>(new PBRecordDownloadRequest { record = id });
        Assert.Equal([(byte)id, (byte)id, (byte)id], reply.record);
    }

    [Fact]
    public void Only_the_own_last_fight_is_taken_and_only_once()
    {
        var (ann, bo) = (VeteranPlayer(), VeteranPlayer("bo"));
        Assert.Equal(NotYours, Upload(ann, 0));
        var (earlier, last) = (Server.ReserveRecording("ann"), Server.ReserveRecording("ann"));
        Assert.Equal([NotYours, NotYours, "", NotYours], [Upload(bo, last), Upload(ann, earlier), Upload(ann, last), Upload(ann, last)]);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(FightRecordData.MaxFileBytes, true)]
    [InlineData(FightRecordData.MaxFileBytes + 1, false)]
    public void Recording_above_the_size_limit_is_refused(int length, bool taken) =>
        Assert.Equal(taken ? "" : "This recording doesn't fit on the shelf.", Upload(VeteranPlayer(), Server.ReserveRecording("ann"), length));

    [Fact]
    public void A_recording_without_a_link_is_not_handed_out_and_goes_with_the_next_upload()
    {
        var ann = VeteranPlayer();
        var shared = UploadShared(ann);
        var unlinked = Server.ReserveRecording("ann");
        Upload(ann, unlinked);
        Assert.Equal(Gone, Download(ann, unlinked));
        var next = UploadShared(ann);
        Assert.Equal([$"{shared}.lzf", $"{next}.lzf"], Files.Select(Path.GetFileName).Order());
    }

    [Fact]
    public void The_oldest_files_make_room_also_after_a_restart()
    {
        var folder = Path.Combine(Folder, "recordings");
        for (var id = 1; id <= RecordingFiles.MaxFiles + 1; id++) new RecordingFiles(folder, Assert.Fail).Store(id, [1]);
        var files = new RecordingFiles(folder, Assert.Fail);
        Assert.Equal((RecordingFiles.MaxFiles, false, true), (Files.Length, files.Has(1), files.Has(2)));
    }

    [Fact]
    public void A_lost_file_or_an_unwritable_folder_is_a_refusal()
    {
        var ann = VeteranPlayer();
        var id = UploadShared(ann);
        Directory.Delete(Path.Combine(Folder, "recordings"), recursive: true);
        Assert.Equal(Gone, Download(ann, id));
        File.WriteAllText(Path.Combine(Folder, "recordings"), "in the way");
        Assert.Equal("No recording was kept. The fight counts.", Upload(ann, Server.ReserveRecording("ann")));
        ExpectLogged("can't be reached");
    }
}
