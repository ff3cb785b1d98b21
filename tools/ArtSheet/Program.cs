/*
 * Picks a drawing, timing or sound job by matching the shape of the argument list. It returns 0
 * once the job has run, or 1 after printing the usage to the error stream when no shape fits.
 */
using System.Globalization;
using Voidrim.ArtSheet;

const string Usage = """
    Shows what names look and sound like.
      pictures FILE NAME...   draws pictures and the frames of films side by side into one PNG
      pictures FILE -s SCALE NAME...   the same, larger or smaller
      timings NAME...         milliseconds for each picture, once the code is warm
      sounds FOLDER [NAME...] writes sounds and music as WAV, with a report on loudness and clicks; without names all of them
    """;

switch (args)
{
    // Must stand before the plain pictures case, which would otherwise take "-s" and the scale for
    // names.
    case ["pictures", var file, "-s", var scale, .. var names] when names.Length > 0:
        Sheet.Save(file, names, float.Parse(scale, CultureInfo.InvariantCulture));
        return 0;
    case ["pictures", var file, .. var names] when names.Length > 0:
        Sheet.Save(file, names, 1);
        return 0;
    case ["timings", .. var names] when names.Length > 0:
        Timings.Print(names);
        return 0;
    case ["sounds", var folder, .. var names]:
        SoundSheet.Save(folder, names);
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 1;
}
