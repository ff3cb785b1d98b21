namespace Voidrim.Art.Sound;

/// <summary>Finds for every chord the position that the voices reach with the least and most graceful movement.</summary>
internal static class VoiceLeading
{
    private const int Leap = 7;

    /// <returns>For every chord the pitches of all voices, lowest first.</returns>
    public static int[][] Walk(Chord[] chords, int voices, int low, int high)
    {
        int[]? last = null;
        var steps = new int[chords.Length][];

        // Twice around: in the second round the first chord already follows from the last one, as it does when the piece repeats.
        for (var round = 0; round < 2; round++)
        {
            for (var i = 0; i < chords.Length; i++)
            {
                var search = new Search(chords[i], last, voices, low, high);
                steps[i] = last = search.Best();
            }
        }

        return steps;
    }

    private sealed class Search(Chord chord, int[]? last, int voices, int low, int high)
    {
        private readonly int[] position = new int[voices];
        private int[] best = [];
        private double least = double.MaxValue;

        public int[] Best()
        {
            Place(0, 0);
            return best.Length > 0 ? best : throw new InvalidOperationException($"No position for the chord at beat {chord.Start}.");
        }

        private void Place(int voice, double cost)
        {
            if (voice == voices)
            {
                cost += Missing() + (Math.Abs(position.Average() - ((low + high) / 2.0)) * 0.5);
                if (cost < least)
                {
                    least = cost;
                    best = [.. position];
                }

                return;
            }

            var from = voice == 0 ? low : position[voice - 1] + 2;
            var to = voice == 0 ? low + 9 : Math.Min(high, position[voice - 1] + 10);
            if (last != null)
            {
                from = Math.Max(from, last[voice] - Leap);
                to = Math.Min(to, last[voice] + Leap);
            }

            for (var pitch = from; pitch <= to && cost < least; pitch++)
            {
                if (chord.Has(pitch))
                {
                    position[voice] = pitch;
                    Place(voice + 1, cost + Fit(voice));
                }
            }
        }

        /// <summary>How well a voice goes with those below it, and how far it had to move.</summary>
        private double Fit(int voice)
        {
            var pitch = position[voice];
            var cost = last == null ? 0 : Math.Pow(Math.Abs(pitch - last[voice]), 1.3);
            for (var below = 0; below < voice; below++)
            {
                var gap = pitch - position[below];
                cost += gap == 2 && pitch < 62 ? 5 : 0;

                // A semitone stretched over an octave is the one interval that grates in a soft chord.
                cost += gap % 12 == 1 ? 12 : 0;

                // Fifths and octaves that move together melt two voices into one.
                var moved = last != null && pitch != last[voice] && position[below] != last[below];
                cost += moved && gap % 12 is 0 or 7 && gap == last![voice] - last[below] ? 5 : 0;
            }

            return cost;
        }

        /// <summary>The tones that give a chord its character must be there; the root is safe in the bass.</summary>
        private double Missing()
        {
            double cost = 0;
            for (var i = 1; i < chord.Tones.Length; i++)
            {
                if (!position.Any(p => p % 12 == chord.Tones[i]))
                {
                    cost += i == 1 ? 14 : i == 2 ? 6 : 2;
                }
            }

            return cost;
        }
    }
}
