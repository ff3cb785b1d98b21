using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the player must know about the save. The values are numbers of texts, in which {0} is the save's folder.</summary>
public enum SaveNotice
{
    /// <summary>A file was damaged, and its backup has been loaded.</summary>
    Restored = Say.SaveRestored,

    /// <summary>A file was gone, and its backup has been loaded.</summary>
    Missing = Say.SaveMissing,

    /// <summary>A file and its backup were damaged. Both have been set aside.</summary>
    Damaged = Say.SaveDamaged,

    /// <summary>A state could not be read. It stays in the file under another key.</summary>
    PartUnreadable = Say.SavePartUnreadable,

    PartNotSaved = Say.SavePartNotSaved,
    NotSaving = Say.SaveFailing,
    SavingAgain = Say.SaveWorksAgain,

    /// <summary>The world stays closed: a newer game has written its file, or the file may not be read.</summary>
    CannotOpen = Say.SaveTooNew,
}
