using VeltaLibrary;

namespace Library.Tests;

public sealed class AccountDeleteFormTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void The_saves_go_only_once_the_server_has_deleted_the_account()
    {
        RecordStore.WriteRecord(0, 1, [1, 2, 3]);
        VeltaBase.Connect("a.php");
        Assert.True(stage_.Game.HasAccount);
        int told = 0;
        var form = new AccountDeleteForm(() => told++);

        stage_.Answers["user_operation.php"] = "NG\nbusy";
        form.Run();
        Assert.Equal([1, 2, 3], RecordStore.ReadRecord(0, 1));
        Assert.Equal(0, told);

        stage_.Answers["user_operation.php"] = "OK\n";
        form.Run();
        Assert.Empty(RecordStore.ReadRecord(0, 1) ?? []);
        Assert.Equal(1, told);
        Assert.Contains("mode=2", stage_.Requests[^1]);
        Assert.Matches("^[0-9a-f]{16}$", AccountDeleteForm.MakePassword(stage_.Game));
    }
}
