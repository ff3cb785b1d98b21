using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>Neck, shoulders and chest, in the units of the face: the collar lies at about 66, the waist at 210.</summary>
internal static class Outfits
{
    private const string Torso = "|0,60 20,62 36,72 62,80 78,92 86,122 92,215! 0,215!";

    public static void Draw(Brush body, Person person)
    {
        var (cloth, trim) = (person.Cloth, person.Trim);
        if (person.Outfit is Outfit.Admiral)
        {
            body.Solid("|0,60 50,70 84,84 98,130 106,215! 0,215!", cloth == Tones.Crimson ? Tones.Coal : Tones.Crimson, 9);
        }

        if (person.Outfit is Outfit.Coat)
        {
            body.Solid("|0,40 26,38 43,31! 40,56 34,76! 0,76!", Brush.Dark(trim, 0.45f));
        }

        body.Solid(Torso, cloth, 9, 0, () =>
        {
            body.Fill(Curve.Oval(-42, 98, 34, 22), Brush.Light(cloth, 0.22f).Fade(0.6f), 10);
            foreach (var side in body.Sides)
            {
                side.Fill("64,112! 62,150 56,215! 68,215! 67,150", Brush.Dark(cloth, 0.5f).Fade(0.7f));
                side.Line("62,82 62,112 65,150 66,230", Brush.Dark(cloth, 0.7f), 1.4f);
                side.Line("64,114 70,104 79,101", Brush.Dark(cloth, 0.4f), 1.4f);
            }
        });
        body.Solid("|0,20! 19,20! 18.5,48 21,62 27,70! 12,86 0,92", Face.Shade(person, 0.06f), 5, 0,
            () => body.Line("-13,54 -8,68 -3,78", Face.Shade(person, 0.35f), 1.2f));
        Action<Brush, SKColor, SKColor> dress = person.Outfit switch
        {
            Outfit.Uniform => Uniform,
            Outfit.Admiral => Admiral,
            Outfit.Flight => Flight,
            Outfit.Coat => Coat,
            Outfit.Armour => Armour,
            Outfit.Work => Work,
            Outfit.Robe => Robe,
            _ => Furs,
        };
        dress(body, cloth, trim);
    }

    private static void Uniform(Brush body, SKColor cloth, SKColor trim)
    {
        body.Solid("-24,70! 24,70! 40,94! 26,215! -26,215! -40,94!", Brush.Light(cloth, 0.08f), 2, 1.5f);
        body.Seam("22,72 38,94! 24,215", trim, 1.3f);
        foreach (var side in body.Sides)
        {
            for (var row = 0; row < 5; row++)
            {
                side.Solid(Curve.Circle(28 - (row * 2.6f), 100 + (row * 22), 2.6f), trim, 1, 1);
            }

            side.Solid("36,70! 68,80! 66,87! 34,76!", Brush.Dark(cloth, 0.4f), 1, 1.5f, () =>
            {
                side.Seam("56,74 53,86", trim, 2.4f);
                side.Seam("62,76 59,88", trim, 2.4f);
            });
            side.Solid("2,68! 13,63 22,54! 26,71! 15,79 2,82!", Brush.Dark(cloth, 0.22f), 2, 2,
                () => side.Seam("3,82 3,69! 13,64 23,54", trim, 2.6f));
            side.Solid(Curve.Circle(12, 72, 1.8f), trim, 0, 0);
        }

        Gear.Badge(body.Moved(-49, 106).Scaled(0.75f, 0.75f), trim);
    }

    private static void Admiral(Brush body, SKColor cloth, SKColor trim)
    {
        Uniform(body, cloth, trim);
        body.Band("48,80 10,128 -52,200", cloth == Tones.Crimson ? Tones.Ivory : Tones.Crimson, 15);
        body.Band("-58,88 -46,124 -27,102", trim, 2.4f);
        body.Band("-62,88 -50,140 -25,123", trim, 2.4f);
        Gear.Badge(body.Moved(28, 104).Scaled(1.1f, 1.3f), trim);
        foreach (var side in body.Sides)
        {
            for (var i = 0; i < 7; i++)
            {
                side.Band(Curve.Through((58 + (i * 4.2f), 84), (59 + (i * 4.8f), 101 + (i * 0.6f))), trim.Darker(0.12f), 3);
            }

            side.Solid("38,68! 64,72 82,79 86,87 72,89 54,85 36,76!", trim, 2.5f, 2,
                () => side.Line("42,73 62,78 78,84", Brush.Dark(trim, 0.4f), 2));
        }
    }

    private static void Flight(Brush body, SKColor cloth, SKColor trim)
    {
        body.Solid("|0,64 12,62 20,56! 24,76! 0,92", Tones.Coal, 3);
        foreach (var side in body.Sides)
        {
            side.Solid("56,78! 72,83 82,98 85,112! 64,108!", trim, 3);
            side.Band("42,74 38,120 36,215", Tones.Coal, 10);
            side.Solid("32,104! 45,104! 45,114! 32,114!", Tones.Steel, 1.5f, 1);
        }

        body.Solid("|0,78 18,75 28,64! 35,69 34,80 20,90 0,94", Tones.Steel, 3, 3,
            () => body.Seam("-34,73 -20,83 0,86 20,83 34,73", Tones.Slate, 1.4f));
        body.Solid("|0,103! 19,103! 22,108! 22,134! 0,134!", Tones.Slate, 3);
        body.Lamp("-15,109! 3,109! 3,113! -15,113!", Tones.Glow);
        body.Lamp(Curve.Circle(12, 111, 2.2f), Tones.Honey);
        body.Band("0,134 -8,160 -36,172", Tones.Steel, 6);
    }

    private static void Coat(Brush body, SKColor cloth, SKColor trim)
    {
        body.Solid("|0,84! 12,74 21,62! 30,74! 22,215! 0,215!", Tones.Ivory, 3);
        body.Solid("|0,104! 14,98 26,86! 26,215! 0,215!", Brush.Dark(trim, 0.45f), 3);
        foreach (var side in body.Sides)
        {
            side.Solid("24,64! 34,48 44,31! 49,54 46,78! 56,88! 42,124 16,170! 19,110", Brush.Light(cloth, 0.1f), 3, 3,
                () => side.Seam("44,31 34,48 24,64! 19,110 16,170", trim, 3.4f));
            side.Line("46,78 36,84", Brush.Dark(cloth, 0.7f), 1.4f);
        }

        Gear.Badge(body.Moved(-38, 100).Scaled(0.6f, 0.7f), trim);
    }

    private static void Armour(Brush body, SKColor cloth, SKColor trim)
    {
        body.Solid("|0,62 12,60 20,54! 24,78! 0,94", Tones.Coal, 3);
        body.Solid("|0,150! 48,150! 44,215! 0,215!", Tones.Coal, 5, 2, () => body.Seam("-50,188 0,194 50,188", cloth, 14));
        body.Solid("|0,86 30,78 56,88! 58,130 40,158! 0,170!", Brush.Light(cloth, 0.12f), 6, 3,
            () => body.Seam("-56,124 -22,122! 0,140! 22,122! 56,124", Brush.Dark(cloth, 0.6f), 1.6f));
        body.Solid("|0,76! 18,70 29,55! 37,72! 22,90 0,98!", cloth, 3, 3, () => body.Seam("-29,56 -18,71 0,77! 18,71 29,56", trim, 3));
        body.Lamp("|0,116! 7,106! 0,106!", Tones.Glow);
        foreach (var side in body.Sides)
        {
            side.Solid("62,104! 92,104! 94,132! 66,126!", Brush.Dark(cloth, 0.15f), 4);
            side.Solid("44,72! 66,69 86,80 96,110! 72,108 52,96!", Brush.Light(cloth, 0.12f), 5, 4, () =>
            {
                side.Seam("52,96 72,108 96,110", trim, 6);
                side.Line("52,77 68,75 82,84", SKColors.White.Fade(0.4f), 2.4f);
            });
        }
    }

    private static void Work(Brush body, SKColor cloth, SKColor trim)
    {
        body.Seam("0,90 0,215", Brush.Dark(cloth, 0.6f), 2);
        foreach (var side in body.Sides)
        {
            side.Band("48,76 44,120 44,215", Tones.Leather, 9);
            side.Solid("38,100! 51,100! 51,109! 38,109!", Tones.Gold, 1.5f, 1);
            side.Solid("10,122! 34,122! 34,146! 22,151! 10,146!", Brush.Light(cloth, 0.08f), 2, 1.5f,
                () => side.Seam("10,130 34,130", Brush.Dark(cloth, 0.6f)));
        }

        body.Solid("-8,84! -22,100 -24,124! -12,114! -4,126! 2,104 4,86!", trim.Darker(0.1f), 3);
        body.Solid("|0,66 14,63 22,56! 31,64 31,76 18,87 0,92", trim, 4, 3, () =>
        {
            body.Line("-28,66 -8,78 24,72", Brush.Dark(trim, 0.45f), 1.8f);
            body.Line("-20,82 4,86 30,72", Brush.Dark(trim, 0.45f), 1.4f);
        });
    }

    private static void Robe(Brush body, SKColor cloth, SKColor trim)
    {
        body.Band("-23,62 -12,84 10,106", Tones.Ivory, 8);
        body.Band("23,62 10,86 -26,122 -40,215", Tones.Ivory, 8);
        foreach (var side in body.Sides)
        {
            side.Solid("26,60! 50,73 74,81 88,98 90,122! 50,118 22,104!", Brush.Light(cloth, 0.1f), 4, 4, () =>
            {
                side.Seam("26,60 22,104! 50,118 90,122", trim, 6);
                side.Seam("36,70 33,97! 54,107 88,110", trim.Fade(0.6f), 1);
            });
        }

        body.Band("-23,98 0,108 23,98", trim, 2);
        body.Solid(Curve.Circle(0, 109, 6.5f), trim, 1.5f);
        body.Lamp(Curve.Circle(0, 109, 3.2f), Tones.Glow);
    }

    private static void Furs(Brush body, SKColor cloth, SKColor trim)
    {
        body.Solid("|0,64 12,62 20,56! 26,76! 20,215! 0,215!", Brush.Dark(cloth, 0.45f), 3);
        foreach (var side in body.Sides)
        {
            side.Solid("23,56! 34,50! 38,55! 50,54! 52,61! 66,63! 64,69! 78,76! 71,81! 78,93! 66,93! 66,106! 55,103! 51,118! 42,113! 34,132! 27,122! 17,136! 15,108 20,82", new SKColor(0xFFD8CCB8), 5, 4, () =>
            {
                for (var i = 0; i < 14; i++)
                {
                    side.Moved(26 + (i * 17 % 36), 62 + (i * 29 % 46)).Line("0,0 4,5 5,12", Tones.Leather.Fade(0.5f), 1.3f);
                }
            });
            side.Solid(Curve.Circle(17, 104, 4.5f), trim, 1.5f);
        }

        body.Band("-14,106 0,112 14,106", trim, 2);
    }
}
