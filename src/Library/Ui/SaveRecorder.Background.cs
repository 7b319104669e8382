/*
 * Saves the game on a background thread while its frames go on. StartAutoSave starts AutoSaveRun,
 * which repeats AutoSavePass until EndOfAutoSave finds no newer request. A pass runs the pre-save
 * steps, lets MakeSaveData build a consistent copy, then serializes it and hands it to the
 * post-save steps. Where a single undisturbed pack isn't had, MakeSaveData compares two packs of
 * each slot, and PackHeld packs the differing ones while updates are locked. Volatile flags carry
 * cancel and redo requests to the thread, and asStart_ guards its start and end.
 */
namespace VeltaLibrary;

/// <summary>
/// The background save: packs while the game goes on, packs again and compares. What keeps changing is packed while the frame loop is held.
/// </summary>
public abstract partial class SaveRecorder
{
    /// <summary>
    /// The last try: every slot then counts as missed, so PackHeld packs them all under the lock.
    /// Tries 2 to 4 hold only slots that have missed before.
    /// </summary>
    const int FullHoldTry = 5;

    sealed record AutoSaveRequest(Property Property, PackMethod Pack, PreSaveMethod? PreSave, PostSaveMethod? PostSave,
        PrePackMethod? PrePack, bool Log)
    {
        public byte[] PackSlot(int id)
        {
            using var slot = new ByteArrayOutputStream();
            Pack(id, slot);
            return slot.TakeByteArray();
        }
    }

    /// <summary>
    /// Joins seeing a running thread with setting asRedo_, and checking asRedo_ with clearing
    /// asThread_, so that no request falls between the two.
    /// </summary>
    readonly object asStart_ = new();
    AutoSaveRequest? asRequest_;
    /// <summary>
    /// A newer request came: the current pass is dropped and another follows, whereas asCancel_
    /// lets the thread end.
    /// </summary>
    volatile bool asRedo_;
    volatile bool asCancel_;
    volatile bool asCheckSaveForm_;
    volatile Thread? asThread_;
    volatile List<FormBase> asForms_ = [];

    /// <summary>True while a background save is being packed for the form on top.</summary>
    public bool IsAutoSaving() => asThread_ != null && asCheckSaveForm_ && CheckSaveForm();

    /// <summary>Whether a background save is at work.</summary>
    protected bool IsRunning => asThread_ != null;

    public bool IsBreak() => asCancel_ || asRedo_;

    /// <summary>Stops a background save and waits for its end.</summary>
    public void CancelAutoSave()
    {
        if (asThread_ == null)
            return;
        asCancel_ = true;
        try
        {
            if (IApplication.GetCurrentApp() is { } app)
                app.Wait(() => asThread_ == null, 1, 0);
            else
                while (asThread_ != null)
                    Thread.Sleep(1);
        }
        finally
        {
            // Lowered only after the wait; left up, it would make the next save give up at once.
            asCancel_ = false;
        }
    }

    /// <summary>Whether a form that asked for the save is still on top.</summary>
    protected bool CheckSaveForm()
    {
        try
        {
            return FormManagerBase.GetInstance()!.GetTopForm() is { } top && asForms_.Contains(top);
        }
        catch (Exception)
        {
            // An exception, such as the one from a missing form manager, counts as no.
            return false;
        }
    }

    void StartAutoSave(AutoSaveRequest request)
    {
        // Set before the lock, so that a running save also checks against the forms of the newest
        // request.
        asForms_ = ActiveForms();
        lock (asStart_)
        {
            if (asThread_ != null)
            {
                // The running thread keeps the request it started with and only learns that it
                // must pack again.
                asRedo_ = true;
                return;
            }
            asRequest_ = request;
            asRedo_ = false;
            var thread = new Thread(AutoSaveRun) { Name = "Automatic save", IsBackground = true };
            asThread_ = thread;
            thread.Start();
        }
    }

    /// <summary>
    /// Without a form manager the list is empty, and CheckSaveForm then answers false.
    /// </summary>
    static List<FormBase> ActiveForms()
    {
        var forms = new List<FormBase>();
        var manager = FormManagerBase.GetInstance();
        for (int i = 0; i < (manager?.GetFormsNum() ?? 0); i++)
            if (manager!.GetForm(i) is { formProcMode_: not (FormManagerBase.MODE_INIT or FormManagerBase.MODE_FINISH) } form)
                forms.Add(form);
        return forms;
    }

    void AutoSaveRun()
    {
        var request = asRequest_!;
        try
        {
            do
                AutoSavePass(request);
            while (!EndOfAutoSave());
        }
        catch (Exception e)
        {
            Log.Info(e);
            if (request.Log)
                VeltaPlugin.ShowToast(e.ToString(), 0);
        }
        finally
        {
            // After a normal end asThread_ is already cleared and may hold a newer thread, which
            // the comparison keeps from being wiped out.
            lock (asStart_)
                if (asThread_ == Thread.CurrentThread)
                    asThread_ = null;
        }
    }

    /// <summary>A request that comes at the last moment still gets its pass.</summary>
    bool EndOfAutoSave()
    {
        lock (asStart_)
        {
            if (asRedo_ && !asCancel_)
                return false;
            asThread_ = null;
            return true;
        }
    }

    void AutoSavePass(AutoSaveRequest request)
    {
        asRedo_ = false;
        asCheckSaveForm_ = true;
        long start = JSystem.CurrentTimeMillis();
        PreSaveGame();
        request.PreSave?.Invoke();
        // Requests that came during the pre-save steps are covered by the packing still ahead, so
        // they need no further pass.
        asRedo_ = false;
        if (asCancel_)
            return;

        var report = new AutoSaveLogData();
        var holds = new List<long>();
        long packStart = JSystem.CurrentTimeMillis();
        var made = MakeSaveData(request.Property, ref report, holds);
        long packTime = JSystem.CurrentTimeMillis() - packStart;
        if (made == null || !CheckSaveForm() || asCancel_ || asRedo_)
            return;

        // The copy is complete from here on, so the form on top no longer matters and IsAutoSaving
        // turns false.
        asCheckSaveForm_ = false;
        using var save = new ByteArrayOutputStream();
        made.ToByteArray(save);
        request.PostSave?.Invoke(save);
        PostSaveGame();
        if (asCancel_ || asRedo_ || !request.Log)
            return;

        string text = $"try : {report.TryCount}\npack : {packTime} ms\ntotal : {JSystem.CurrentTimeMillis() - start} ms";
        var misses = new List<int>();
        for (int i = 0; i < report.DataIds.Length; i++)
            if (report.DataMis[i] > 0)
                misses.Add(report.DataIds[i]);
        if (misses.Count > 0)
            text += "\nmiss : " + string.Join(',', misses);
        if (holds.Count > 0)
            text += "\nlock : " + string.Join(" / ", holds) + " ms";
        VeltaPlugin.ShowToast(text, 0);
    }

    /// <summary>A copy of the save whose every slot was the same in two packs, or was packed while nothing moved. Null when given up.</summary>
    protected Property? MakeSaveData(Property src, ref AutoSaveLogData log, List<long> holds)
    {
        var manager = FormManagerBase.GetInstance()!;
        var dst = new Property(src);
        int count = src.bins!.Length;
        byte[]?[] first = new byte[]?[count], second = new byte[]?[count];
        // Both arrays run in parallel: DataMis[i] counts the misses of slot DataIds[i], which
        // after the first sorting need not be slot i.
        log = new AutoSaveLogData { DataIds = [.. Enumerable.Range(0, count)], DataMis = new int[count] };
        var request = asRequest_!;

        while (true)
        {
            if (IsBreak())
                return null;
            log.TryCount++;
            // Lifts every count above zero, by which PackHeld takes all slots as held.
            if (log.TryCount >= FullHoldTry)
                for (int i = 0; i < count; i++)
                    log.DataMis[i]++;

            if (log.TryCount == 1)
            {
                foreach (var buffer in (byte[]?[][])[first, second])
                {
                    if (!WaitForPack(manager))
                        return null;
                    long update = manager.GetUpdateStartTime();
                    request.PrePack?.Invoke();
                    CopyProperty(dst, src);
                    bool whole = true;
                    foreach (int id in log.DataIds)
                    {
                        try
                        {
                            buffer[id] = request.PackSlot(id);
                        }
                        catch (Exception e)
                        {
                            Log.Info($"part {id} of the save not packed", e);
                            // A null fails the comparison below, so the slot is packed under the
                            // lock in the next try. An exception there ends the whole save.
                            buffer[id] = null;
                            whole = false;
                        }
                        if (IsBreak())
                            return null;
                    }
                    // No update began during a complete pack, so this one is enough; otherwise the
                    // loop makes a second one to compare with.
                    if (whole && manager.GetUpdateStartTime() == update)
                    {
                        SetBin(dst, buffer);
                        return dst;
                    }
                }
            }
            else if (!PackHeld(manager, request, dst, src, ref log, holds, first, second))
                return null;

            bool same = true;
            for (int i = 0; i < count; i++)
            {
                int id = log.DataIds[i];
                if (first[id] != null && second[id] != null && first[id].AsSpan().SequenceEqual(second[id]))
                    continue;
                log.DataMis[i]++;
                same = false;
            }
            if (same)
            {
                SetBin(dst, second);
                return dst;
            }

            // Missed slots move to the front, where PackHeld expects them. If of slots 0, 1 and 2
            // only the last differed, the counts 0, 0, 1 give DataIds 2, 0, 1 and DataMis 1, 0, 0,
            // and the next try holds one slot.
            var order = Enumerable.Range(0, count).OrderByDescending(log.DataMis.ElementAt).ToArray();
            log.DataIds = [.. order.Select(log.DataIds.ElementAt)];
            log.DataMis = [.. order.Select(log.DataMis.ElementAt)];
            if (log.TryCount >= FullHoldTry)
                throw new InvalidOperationException("serialize failure (full syncro)");
        }
    }

    /// <summary>Packs the slots that changed while the frame loop is held, then the others once more.</summary>
    bool PackHeld(FormManagerBase manager, AutoSaveRequest request, Property dst, Property src, ref AutoSaveLogData log, List<long> holds,
        byte[]?[] first, byte[]?[] second)
    {
        // Relies on the sorting in MakeSaveData: the first entries of DataIds are those with
        // misses. Counts never fall, so a slot once held is held in later tries too.
        int held = log.DataMis.Count(misses => misses > 0);
        if (!manager.WaitLateUpdate())
            return false;
        WaitSaveForm();
        manager.LockUpdate();
        try
        {
            if (IsBreak())
                return false;
            request.PrePack?.Invoke();
            if (IsBreak())
                return false;
            CopyProperty(dst, src);
            for (int i = 0; i < held; i++)
            {
                int id = log.DataIds[i];
                // Both buffers get the same array, so the comparison afterwards finds this slot
                // equal.
                first[id] = second[id] = request.PackSlot(id);
                if (IsBreak())
                    return false;
            }
        }
        finally
        {
            // Runs after a break or an exception too; otherwise the frame loop would stay locked.
            log.LockTime = manager.UnlockUpdate();
            log.LockTotalTime += log.LockTime;
            holds.Add(log.LockTime);
        }
        for (int i = held; i < log.DataIds.Length; i++)
        {
            int id = log.DataIds[i];
            // The second pack of the last try becomes the first, so one new pack is enough to
            // compare. A difference puts the slot among the held ones next time.
            first[id] = second[id];
            second[id] = request.PackSlot(id);
            if (IsBreak())
                return false;
        }
        return !IsBreak();
    }

    bool WaitForPack(FormManagerBase manager)
    {
        if (!manager.WaitLateUpdate())
            return false;
        WaitSaveForm();
        return !IsBreak();
    }

    /// <summary>Waits until the form that asked is on top again.</summary>
    protected void WaitSaveForm()
    {
        // Of the two flags only a cancel ends this wait. A newer request replaces asForms_, which
        // can let the check succeed.
        while (!asCancel_ && !CheckSaveForm())
        {
            // The exception leaves the pass and ends the thread; AutoSaveRun logs it.
            if (FormManagerBase.GetInstance()!.GetFormsNum() < 2)
                throw new InvalidOperationException("serialize failure (changed form)");
            Thread.Sleep(100);
        }
    }

    /// <summary>Copies all values but the binary slots.</summary>
    protected static void CopyProperty(Property dst, Property? src)
    {
        if (src == null)
            return;
        dst.SetData(src.ints);
        dst.SetData(src.lngs);
        dst.SetData(src.strs);
        dst.SetData(src.pros);
    }

    /// <summary>
    /// Hands over the arrays themselves, indexed by slot id and not by the sorted order; dst needs
    /// at least as many slots as src.
    /// </summary>
    protected static void SetBin(Property dst, byte[]?[] src) => src.CopyTo(dst.bins!, 0);
}
