using System.Reflection;
using System.Reflection.Emit;

namespace Town.Tests;

/// <summary>No door without a room: every window that the code makes has a class that shows something.</summary>
public sealed class OpenedWindowTests
{
    /// <summary>Windows that are opened already but not built yet. Take a row away when its window is there; add none.</summary>
    static readonly int[] knownGaps_ =
    [
        SubForm.TYPE_MAIN_MENU,
    ];

    [Fact]
    public void Every_window_that_is_opened_shows_something()
    {
        VeltaBase.SetOfflineMode(false); // some have nothing to show without a server
        var opened = FindOpened();
        Assert.Contains(SubForm.TYPE_BUILDING_STATUS, opened.Keys);
        Assert.Contains(SubForm.TYPE_SAVE, opened.Keys);
        var empty = opened.Keys.Where(kind => WindowKinds.Create(kind) == null && !knownGaps_.Contains(kind)).ToList();
        Assert.True(empty.Count == 0, $"Nothing to see in {string.Join(", ", empty.Select(kind => $"{NameOf(kind)} (made by {opened[kind]})"))}.");
    }

    static string NameOf(int kind) =>
        typeof(SubForm).GetFields().First(field => field is { IsLiteral: true } && field.Name.StartsWith("TYPE_") && kind.Equals(field.GetRawConstantValue())).Name;

    /// <summary>The kinds that are handed as numbers to the constructor of a window, each with a method that does so.</summary>
    static Dictionary<int, string> FindOpened()
    {
        const BindingFlags all = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var constructor = typeof(SubForm).GetConstructor([typeof(int)])!;
        var opened = new Dictionary<int, string>();
        foreach (var assembly in new[] { typeof(SubForm).Assembly, typeof(GameForm).Assembly })
            foreach (var type in assembly.GetTypes())
                foreach (var method in type.GetMethods(all).Concat<MethodBase>(type.GetConstructors(all)))
                    foreach (int kind in FindKinds(method, constructor))
                        opened.TryAdd(kind, $"{type.Name}.{method.Name}");
        return opened;
    }

    /// <summary>Reads the number that stands right before each call of the constructor.</summary>
    static IEnumerable<int> FindKinds(MethodBase method, ConstructorInfo constructor)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 2; i + 5 <= code.Length; i++)
        {
            if (code[i] != OpCodes.Newobj.Value || !IsCallOf(constructor, method.Module, BitConverter.ToInt32(code, i + 1)))
                continue;
            if (i >= 5 && code[i - 5] == OpCodes.Ldc_I4.Value)
                yield return BitConverter.ToInt32(code, i - 4);
            else if (code[i - 2] == OpCodes.Ldc_I4_S.Value)
                yield return code[i - 1];
            else if (code[i - 1] >= OpCodes.Ldc_I4_0.Value && code[i - 1] <= OpCodes.Ldc_I4_8.Value)
                yield return code[i - 1] - OpCodes.Ldc_I4_0.Value;
        }
    }

    static bool IsCallOf(ConstructorInfo constructor, Module module, int token)
    {
        // Of this module, or named by another one.
        if (token >> 24 is not (0x06 or 0x0A))
            return false;
        try
        {
            return module.ResolveMethod(token) == constructor;
        }
        catch (ArgumentException)
        {
            // Bytes that only look like a call.
            return false;
        }
    }
}
