using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>What the other peoples have in place of hair, ears and noses. Their hair colour is that of fins, horns and feathers.</summary>
internal static class Peoples
{
    private static readonly SKColor Bone = new(0xFFEADCB8);

    public static void Behind(Brush head, Person person)
    {
        var (skin, colour) = (person.Skin, person.HairColour);
        foreach (var side in head.Sides)
        {
            switch (person.Kin)
            {
                case Kin.Bird:
                    Fan(side, 5, 100, 20, 74, i => i % 2 == 0 ? colour : person.Trim);
                    break;
                case Kin.Urchin:
                    Fan(side, 11, 125, 7, 76, i => i % 2 == 0 ? colour : Bone);
                    break;
                case Kin.Beetle:
                    side.Solid(((Curve)"12,-46 22,-68 42,-70").Thick(5, 3, 2), colour, 1);
                    side.Lamp(Curve.Circle(44, -69, 4.5f), person.Eyes);
                    side.Solid("32,-12! 58,-22! 50,4 33,18!", skin, 3, 0, () => side.Fill("36,-4! 52,-15! 37,11!", colour));
                    break;
                case Kin.Fish:
                    side.Solid("30,-22! 66,-42! 60,-24 72,-12! 60,-2 66,16! 52,16 48,34! 30,22!", colour, 3, 0, () =>
                    {
                        foreach (var ray in (Curve[])["34,-10 66,-42", "34,-2 72,-12", "34,6 66,16", "32,12 48,34"])
                        {
                            side.Seam(ray, skin.Lighter(0.3f), 2);
                        }
                    });
                    break;
                case Kin.Ram:
                    Hair.Mass(side, person, "0,-60! 30,-56 48,-30 56,0! 50,2! 58,26! 48,26! 50,50! 38,46! 32,68! 20,60! 0,78!",
                        ["10,-50 50,-10 56,40", "0,0 10,40 4,76"]);
                    break;
                case Kin.Tree:
                    foreach (var (bough, width) in ((Curve, float)[])[("38,-56 56,-54 70,-64", 5), ("32,-52 26,-66 30,-80", 5),
                        ("20,-38 40,-56 52,-78", 10)])
                    {
                        side.Solid(bough.Thick(width, width * 0.75f, 1), Face.Shade(person, 0.3f), 2, 0);
                    }

                    break;
                case Kin.Moth:
                    side.Solid("8,-46! 14,-68 36,-80 62,-74! 44,-60 24,-54", person.Trim, 3, 0, () =>
                    {
                        for (var i = 0; i < 9; i++)
                        {
                            side.Moved(12 + (i * 5), -55 - (i * 2)).Line("-2,-16 0,-5! 9,4", Brush.Dark(person.Trim, 0.5f), 1.1f);
                        }
                    });
                    side.Solid("20,50! 50,0 92,-22! 94,16 78,44 86,74! 40,84!", person.Eyes.Darker(0.3f), 5, 0, () =>
                    {
                        side.Fill(Curve.Circle(74, 14, 12), person.Trim);
                        side.Fill(Curve.Circle(74, 14, 6), Tones.Coal);
                    });
                    break;
                case Kin.Seer:
                    side.Seam(Curve.Circle(0, -22, 56), person.Trim.Fade(0.8f), 1.6f);
                    side.Solid("32,-4! 54,-16! 44,8 33,18!", skin, 2, 0);
                    break;
            }
        }
    }

    /// <summary>What is painted on the skin.</summary>
    public static void Pattern(Brush head, Person person)
    {
        var mark = Face.Shade(person, 0.5f);
        foreach (var side in head.Sides)
        {
            switch (person.Kin)
            {
                case Kin.Stone or Kin.Tree:
                    side.Line("12,-50 16,-34! 10,-26! 14,-17", mark, 1.6f);
                    side.Line("36,8 26,14! 27,24! 21,32", mark, 1.6f);
                    side.Line("4,44 7,50! 4,56", mark, 1.2f);
                    break;
                case Kin.Fish or Kin.Squid or Kin.Beetle:
                    side.Line("0,19 2.5,18.2 4.5,16", mark, 1.1f);
                    for (var i = 0; i < 3; i++)
                    {
                        side.Fill(Curve.Circle(29 - (i * 5), 12 + (i * 2.5f), 2 - (i * 0.4f)), person.HairColour.Fade(0.8f));
                    }

                    break;
                case Kin.Urchin or Kin.Moth:
                    side.Fill("5,4! 12,-8 38,-14! 30,4 22,20! 17,9", person.HairColour.Fade(0.55f), 0.4f);
                    break;
                case Kin.Ram:
                    side.Fill("0,10! 9,14 18,28 14,46 0,52!", Bone, 1.5f);
                    break;
                case Kin.Machine:
                    side.Seam("0,-30 12,-30! 18,-52", mark, 1.2f);
                    side.Seam("37,10 24,14! 18,30! 18,54", mark, 1.2f);
                    side.Seam("0,16 5,14! 4,-10! 36,-14", mark, 1.2f);
                    break;
            }
        }
    }

    public static void Over(Brush head, Person person)
    {
        var (skin, colour) = (person.Skin, person.HairColour);
        switch (person.Kin)
        {
            case Kin.Squid:
                foreach (var side in head.Sides)
                {
                    side.Solid(((Curve)"34,-30 52,4 54,40 68,52 74,40").Thick(18, 11, 2), Brush.Dark(colour, 0.15f), 3);
                    side.Solid(((Curve)"32,-30 41,10 38,52 46,80 58,76").Thick(16, 11, 2), colour, 3);
                }

                head.Solid("|0,-76 28,-68 45,-44 42,-14! 28,-24 14,-22 0,-28!", colour, 6, 4, () =>
                {
                    for (var i = 0; i < 9; i++)
                    {
                        head.Fill(Curve.Circle(-32 + (i * 8), -40 - (i * 13 % 26), 2 + (i % 3)), skin.Fade(0.8f));
                    }
                });
                break;
            case Kin.Bird:
                foreach (var side in head.Sides)
                {
                    side.Solid(
                        "30,4! 46,12! 40,17! 49,29! 39,30! 43,46! 31,42! 30,59! 19,51! 13,66! 0,56! 0,47! 18,38 28,22", skin, 2.5f, 2);
                }

                Fan(head.Moved(0, -4), 3, 36, 13, 52, _ => colour, 12, true);
                head.Solid("|0,22! 13,21! 7,32 0,36", Tones.Honey.Darker(0.25f), 2);
                head.Solid("|0,8 7,11 14,21! 6,25 0,32!", Tones.Honey, 3, 1.5f,
                    () => head.Line("-3,11 -4,18 -1,26", SKColors.White.Fade(0.6f), 2));
                break;
            case Kin.Stone:
                foreach (var side in head.Sides)
                {
                    side.Solid("9,36! 11,28 16,21! 17,30 15,37!", Bone, 1.5f, 1);
                    side.Solid("22,-38! 30,-60! 42,-64! 43,-48! 35,-26!", colour, 4);
                    side.Solid("4,-44! 7,-66! 16,-74! 23,-62! 20,-40!", colour.Lighter(0.15f), 4);
                }

                break;
            case Kin.Fish:
                head.Solid("|0,-80! 9,-64 10,-44 0,-22!", colour, 4, 2, () => head.Line("0,-76 0,-26", skin.Lighter(0.3f), 2));
                break;
            case Kin.Ram:
                head.Solid("|0,13 7.5,14 5,19 0,23!", Tones.Coal, 1, 1);
                Hair.Mass(head, person, "|0,-60 24,-54 36,-30! 24,-34! 17,-24! 10,-32! 0,-20!",
                    ["-6,-58 -24,-46 -32,-28", "6,-58 24,-46 32,-28"]);
                foreach (var side in head.Sides)
                {
                    Curve horn = "20,-42 38,-60 60,-48 63,-20 48,-8 44,-22";
                    side.Solid(horn.Thick(19, 14, 2), Bone, 4, 3, () =>
                    {
                        for (var i = 1; i < 9; i++)
                        {
                            var at = horn.At(i / 10f);
                            side.Seam(
                                Curve.Through((44, -32), (at.X + ((at.X - 44) / 2), at.Y + ((at.Y + 32) / 2))), Tones.Leather.Fade(0.45f));
                        }
                    });
                }

                break;
            case Kin.Seer:
                head.Solid("|0,-76 30,-68 46,-44 37,-12! 26,-25 10,-24 0,-16!", colour, 6, 3, () =>
                {
                    foreach (var side in head.Sides)
                    {
                        side.Line("5,-24 12,-50 9,-76", Brush.Dark(colour, 0.4f), 2);
                        side.Line("22,-26 31,-46 26,-70", Brush.Dark(colour, 0.4f), 2);
                        side.Lamp(Curve.Circle(20, -44, 2.6f), person.Eyes);
                    }
                });
                head.Lamp(Curve.Oval(0, -36, 3.4f, 6), person.Eyes);
                break;
            case Kin.Tree:
                Hair.Curls(head, person, "|0,-56 24,-52 37,-36 38,-18! 28,-33 0,-38", 6, 2);
                break;
            case Kin.Urchin:
                Fan(head.Moved(0, -2), 5, 70, 7, 50, _ => colour, 18, true);
                break;
            case Kin.Machine:
                foreach (var side in head.Sides)
                {
                    side.Solid("38,-8! 42,-58! 48,-10!", colour, 2);
                    side.Solid("34,-14! 46,-10! 46,16! 33,22!", colour, 3);
                }

                head.Solid("|0,-62! 10,-58! 7,-30! 0,-22!", colour, 3);
                head.Solid("|0,27! 14,27! 10,39! 0,39!", Tones.Coal, 0, 0);
                for (var x = -8; x <= 8; x += 4)
                {
                    head.Moved(x, 33).Scaled(1, 1 - (Math.Abs(x) / 14f)).Lamp("|0,-4! 0.8,-4! 0.8,4! 0,4!", person.Eyes);
                }

                break;
        }
    }

    /// <summary>Feathers or quills that stand around the head, from its side up to its top.</summary>
    private static void Fan(
        Brush brush, int count, float spread, float width, float length, Func<int, SKColor> colour, float root = 10, bool isWhole = false)
    {
        for (var i = count - 1; i >= 0; i--)
        {
            foreach (var side in isWhole && i > 0 ? brush.Sides : [brush])
            {
                var quill = side.Moved(0, -8).Turned(spread * (i + (isWhole ? 0 : 0.4f)) / count);
                var line = Curve.Through((0, -root), (1, -length * 0.65f), (0, -length + (i % 2 * 6)));
                quill.Solid(line.Thick(width / 4, width, 0), colour(i), width / 5, 1.5f, () => quill.Line(line, SKColors.White.Fade(0.3f)));
            }
        }
    }
}
