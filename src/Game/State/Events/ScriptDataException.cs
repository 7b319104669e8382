namespace Town;

/// <summary>A condition or command that asks for what the tables do not have.</summary>
sealed class ScriptDataException(string message) : Exception(message);
