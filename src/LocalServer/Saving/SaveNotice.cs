namespace Voidrim.LocalServer;

/// <summary>What the player must know about the save. The values are numbers of texts, in which {0} is the save's folder.</summary>
public enum SaveNotice
{
    /// <summary>A file was damaged, and its backup has been loaded.</summary>
    Restored = 9031,

    /// <summary>A file and its backup were damaged. Both have been set aside.</summary>
    Damaged = 9032,

    /// <summary>A state could not be read. It stays in the file under another key.</summary>
    PartUnreadable = 9033,

    PartNotSaved = 9034,
    NotSaving = 9035,
    SavingAgain = 9036,

    /// <summary>The world stays closed: a newer game has written its file, or the file may not be read.</summary>
    CannotOpen = 9037,
}
