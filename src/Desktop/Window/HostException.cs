namespace Desktop;

/// <summary>What the player is told instead of a stack trace.</summary>
sealed class HostException(string message) : Exception(message);
