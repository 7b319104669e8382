namespace Desktop;

/// <summary>One line of a script, checked when the script is read.</summary>
sealed record ScriptCommand(int Line, string Name, float[] Numbers, string Text);
