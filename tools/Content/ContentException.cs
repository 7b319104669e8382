namespace ContentBuilder;

/// <summary>A mistake in the content: where it stands and what is wrong.</summary>
public sealed class ContentException(string file, int line, string mistake) : Exception(line > 0 ? $"{file}:{line}: {mistake}" : $"{file}: {mistake}");
