/*
 * Checks how ApplicationManager changes from one game to another within a process and reaches the
 * records, keys and static fields of each. This assembly is itself registered as the module
 * "puzzle", so main.Main and the plugins below play the second game. Boot only prepares the
 * change; EndFrame then takes the successor from the running game and awakes it, as at the end of
 * a frame. Modules, configuration and threads are static state, which Dispose puts back.
 */
using Library.Tests;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests
{
    /// <summary>Several games in one program. The second one is this very assembly.</summary>
    public sealed class ModuleTests : IDisposable
    {
        /// <summary>
        /// Altered and restored by the test of static fields. It is nested so that a copy of the
        /// outer array alone would not be enough.
        /// </summary>
        static int[][] scores_ = [[1], [2]];
        static readonly object owner_ = new();

        readonly TestHost host_ = new();
        readonly ConfigScope settings_ = new();
        /// <summary>
        /// Fields are initialised from top to bottom, so the host and the settings exist before the
        /// game's constructor calls Init.
        /// </summary>
        IApplicationRoot running_ = new FirstGame();

        public ModuleTests()
        {
            JThread.ResetForTests();
            IApplication.TerminateCheckEnable = false;
            running_.Awake();
            ApplicationManager.RegisterModule("puzzle", typeof(ModuleTests).Assembly);
        }

        /// <summary>
        /// The settings come back before the record store is set up again, so that it starts from
        /// the restored root folder, and the host goes last.
        /// </summary>
        public void Dispose()
        {
            ApplicationManager.ResetForTests();
            IApplication.ResetForTests();
            JThread.ResetForTests();
            settings_.Dispose();
            RecordStore.Setup();
            host_.Dispose();
        }

        void EndFrame()
        {
            // Null means that no change is due, and the running game stays.
            if (running_.TakeSuccessor() is not { } next)
                return;
            running_ = next;
            running_.Awake();
        }

        [Fact]
        public void Another_game_takes_over_and_the_first_one_comes_back()
        {
            ApplicationManager.Boot("puzzle", 7, BootFlags.AdMob);
            Assert.True(ApplicationManager.IsRootApplication); // the frame comes to its end first
            EndFrame();
            Assert.IsType<main.Main>(running_);
            Assert.Equal(("puzzle/", "puzzle", 7, true), (Config.ROOT_FOLDER, ApplicationManager.currentAssemblyName, ApplicationManager.BootArg, Config.ADMOB_ENABLE));

            // The empty name stands for the first game. BackToRoot is set on return although the
            // caller passed only Default.
            ApplicationManager.Boot("", BootFlags.Default);
            EndFrame();
            Assert.IsType<FirstGame>(running_);
            Assert.Equal(("", true), (Config.ROOT_FOLDER, ApplicationManager.BootFlag.HasFlag(BootFlags.BackToRoot)));
        }

        [Fact]
        public void A_game_that_is_missing_ends_nothing()
        {
            // Three ways to fail: an unregistered name, an assembly without the class a game
            // begins with, and null, which does nothing at all. Ends stays 0, so the running game
            // was not destroyed by any of them.
            Assert.Throws<FileNotFoundException>(() => ApplicationManager.Boot("other", BootFlags.Default));
            ApplicationManager.RegisterModule("empty", typeof(Config).Assembly);
            Assert.Throws<TypeLoadException>(() => ApplicationManager.Boot("empty", BootFlags.Default));
            ApplicationManager.Boot(null, BootFlags.Default);
            EndFrame();
            Assert.Equal((0, true), (((FirstGame)running_).Ends, ApplicationManager.IsRootApplication));
        }

        [Fact]
        public void The_records_of_a_game_are_read_and_written_in_its_own_folder()
        {
            Assert.Equal([0, 0, 0, 0], ApplicationManager.ReadSystemRecord("puzzle")!);
            // First the number of records, then each with its length before its bytes, numbers in
            // four bytes with the highest first. Here are two records: one holds 42, the other is
            // empty. A game without records gives a count of 0.
            byte[] block = [0, 0, 0, 2, 0, 0, 0, 1, 42, 0, 0, 0, 0];
            ApplicationManager.WriteSystemRecord("puzzle", block);
            Assert.Equal(block, ApplicationManager.ReadSystemRecord("puzzle")!);
            Assert.Empty(RecordStore.ReadRecord(0, 0)!);

            // A cut block leaves what is there.
            Assert.ThrowsAny<Exception>(() => ApplicationManager.WriteSystemRecord("puzzle", [0, 0, 0, 2, 0, 0, 0, 1, 43, 0, 0]));
            Assert.Equal(block, ApplicationManager.ReadSystemRecord("puzzle")!);
            Assert.Null(ApplicationManager.ReadSystemRecord("other"));
            Assert.Equal("", Config.ROOT_FOLDER);
        }

        [Fact]
        public void A_record_under_the_key_of_another_game_can_still_be_read()
        {
            ApplicationManager.RegisterEncryptionKey("old", [9, 8]);
            // A second key under the same name doesn't push out the first, which is still found on
            // the next line.
            ApplicationManager.RegisterEncryptionKey("old", [1]);
            Assert.Equal("old", ApplicationManager.SearchKeyAssembly([9, 8]));
            // Writes as the puzzle game would, but with a key other than the one its plugin
            // returns. Setup follows the change of folder so that the store works there, and the
            // store is closed before the record is read from outside.
            Config.ROOT_FOLDER = "puzzle/";
            RecordStore.Setup();
            using (var store = RecordStore.OpenRecordStore(0, null, [9, 8]))
                store.WriteRecord(0, [5]);
            Config.ROOT_FOLDER = "";
            Assert.Equal([0, 0, 0, 1, 0, 0, 0, 1, 5], ApplicationManager.ReadSystemRecord("puzzle")!);
        }

        [Fact]
        public void A_game_starts_again_as_it_started_first()
        {
            var module = typeof(ModuleTests).Assembly;
            ApplicationManager.BackupStaticFields(module);
            // The second round matters: if restoring handed out the saved arrays themselves, the
            // 99 would now be written into the backup and come back with it.
            for (int run = 0; run < 2; run++)
            {
                scores_[0][0] = 99;
                ApplicationManager.RestoreStaticFields(module);
                Assert.Equal([[1], [2]], scores_);
            }
            // An object of no copyable kind is passed on as the same reference.
            Assert.Same(owner_, ApplicationManager.CopyValue(owner_));
        }

        /// <summary>
        /// The 12 comes from Purse.GetCoin, the plugin of the first game.
        /// </summary>
        [Fact]
        public void The_first_game_serves_the_others() => Assert.Equal(12, ApplicationManager.InvokeRootPlugin(static purse => purse!.GetCoin()));

        sealed class FirstGame : IApplication
        {
            /// <summary>
            /// Counts the calls of OnDestroy, to show whether a game was ended.
            /// </summary>
            public int Ends;

            public FirstGame() => Init(this);
            protected override void OnUpdate() { }
            protected override void OnDraw() { }
            protected override void OnDestroy() => Ends++;
        }
    }

    public sealed class PuzzlePlugin : IContainerPlugin
    {
        public Dictionary<string, object?> GetGamePlayData(string[] args) => new() { ["level"] = args.Length };
        public byte[] GetEncryptionKey() => [3, 4, 5];
    }

    public sealed class Purse : IRootPlugin
    {
        public int GetCoin() => 12;
        public bool CheckCoin(int num) => num <= 12;
        public bool UseCoin(int num) => false;
    }
}

namespace main
{
    /// <summary>The class with which a game begins has this name.</summary>
    public sealed class Main : IApplication
    {
        /// <summary>
        /// The game makes itself known to IApplication while it is being created, so EndFrame has
        /// only to awake it.
        /// </summary>
        public Main() => Init(this);
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }
}
