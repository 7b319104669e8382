/*
 * Gives the constant -1 as its status, whatever went wrong.
 */
namespace VeltaLibrary;

public class ConnectionException : Exception
{
    public int GetStatus() => -1;
}
