/*
 * Paints a night sky and lays a planet with a glowing rim over it. Draw sets down the sky, the
 * dust, the small stars and the bright ones, in that order, and then calls PaintWorld, which blots
 * out the stars behind the planet and adds the light that the shader in Code works out per pixel.
 * Lengths are in picture heights both in C# and in the shader, so World and Radius serve the black
 * disc and the uniforms alike. The shader's work is split into bands that are drawn in parallel
 * and then put together.
 */
using SkiaSharp;
using Voidrim.Art.Space;

namespace Voidrim.Art;

/// <summary>The picture behind the login: a sleeping world with the sun about to rise over its rim.</summary>
public static class Dawn
{
    // Distances are in screen heights. The light scatters in two shells: a thin bright one and a wide faint one.
    private const string Code = """
        uniform float2 size;
        uniform float2 world;
        uniform float radius;
        uniform float sunAngle;

        float hash(float2 p) {
            p = fract(p * float2(123.34, 456.21));
            p += dot(p, p + 45.32);
            return fract(p.x * p.y);
        }

        float noise(float2 p) {
            float2 i = floor(p);
            float2 f = p - i;
            f = f * f * (3 - 2 * f);
            return mix(mix(hash(i), hash(i + float2(1, 0)), f.x), mix(hash(i + float2(0, 1)), hash(i + float2(1, 1)), f.x), f.y);
        }

        float layers(float2 p) {
            float sum = 0;
            float weight = 0.5;
            for (int i = 0; i < 6; i++) {
                sum += noise(p) * weight;
                p = p * 2.03 + float2(17.1, 9.2);
                weight *= 0.5;
            }
            return sum;
        }

        half4 main(float2 pixel) {
            float2 p = pixel / size.y - world;
            float distance = length(p);
            float height = distance - radius;
            float2 sunWay = float2(cos(sunAngle), sin(sunAngle));
            float along = dot(p / distance, sunWay);
            float near = exp(-(1 - along) * 55);
            float far = exp(-(1 - along) * 9);
            float2 toSun = p - sunWay * (radius + 0.004);

            float3 air = float3(0.10, 0.42, 0.85) * (0.10 + 0.9 * far) + float3(0.75, 0.85, 1.0) * near;
            float3 colour;
            if (height > 0) {
                colour = air * (exp(-height * 90) * 0.9 + exp(-height * 14) * 0.30 * (0.2 + far));
            } else {
                float edge = -height;
                float z = sqrt(max(0, radius * radius - distance * distance));
                float2 ground = p / (radius + z) * 11;
                float land = smoothstep(0.47, 0.53, layers(ground * 1.6 + 3));
                float clouds = smoothstep(0.46, 0.8, layers(ground * 3.1 + float2(layers(ground * 2) * 2, 0)));
                float day = exp(-edge * 13) * far;
                float detail = smoothstep(0, 0.05, edge);

                float3 night = mix(float3(0.004, 0.010, 0.024), float3(0.012, 0.018, 0.030), land) + clouds * float3(0.010, 0.018, 0.030);
                float3 lit = mix(float3(0.02, 0.10, 0.22), float3(0.10, 0.13, 0.16), land) + clouds * float3(0.35, 0.42, 0.5);
                colour = night + lit * day * 1.5;

                float towns = smoothstep(0.56, 0.78, layers(ground * 4 + 40)) * land * (1 - clouds * 0.8) * detail;
                float lamps = smoothstep(0.80, 1.0, hash(floor(ground * 150)));
                float streets = smoothstep(0.86, 0.98, 1 - abs(noise(ground * 22) - 0.5) * 2);
                colour += float3(1.0, 0.62, 0.26) * towns * (lamps * 0.85 + streets * 0.5 + 0.07) * (1 - day);
                colour += air * (exp(-edge * 110) * 0.95 + exp(-edge * 17) * 0.30 * (0.2 + far));
            }

            float sun = length(toSun);
            float glow = 0.0016 / (sun * sun + 0.0008) + 0.028 / (sun + 0.06) * exp(-sun * 2.2);
            float streak = exp(-abs(toSun.y) * 170) * exp(-abs(toSun.x) * 4.5) * 0.45;
            float3 light = float3(1.0, 0.92, 0.84) * glow * 0.55 + float3(0.62, 0.78, 1.0) * streak;
            colour += light * (height > 0 ? 1 : exp(height * 26));
            return half4(half3(1 - exp(-colour * 1.35)), 1);
        }
        """;

    /// <summary>
    /// Goes to the base, the dust and the small stars alike, so changing it touches all three.
    /// </summary>
    private const int Sky = 9;
    private const int Bands = 16;
    /// <summary>
    /// With World.Y at 2.86 the top of the rim lies at 2.86 - 2.06 = 0.80 of the height. Change
    /// both by the same amount to keep the horizon where it is.
    /// </summary>
    private const float Radius = 2.06f;
    /// <summary>
    /// X counts from the left edge, while the bright stars count from the middle, so the two shift
    /// against each other when the proportions of the picture change.
    /// </summary>
    private static readonly SKPoint World = new(0.98f, 2.86f);

    /// <summary>Bright stars, from the middle of the upper edge and in screen heights. None stands behind the game's name.</summary>
    private static readonly (float X, float Y, float Reach, uint Colour)[] Stars =
    [
        (-0.53f, 0.25f, 0.045f, 0xFFBFD8FF), (-0.36f, 0.6f, 0.028f, 0xFFFFD9B0), (-0.74f, 0.43f, 0.022f, 0xFFCFE2FF),
        (0.03f, 0.06f, 0.034f, 0xFFFFE3C4), (0.79f, 0.44f, 0.066f, 0xFFFFDDB4), (0.65f, 0.65f, 0.04f, 0xFFCFE2FF),
        (0.5f, 0.09f, 0.024f, 0xFFBFD8FF),
    ];

    public static SKImage Draw(int width, int height) => Picture.Draw(width, height, canvas =>
    {
        // Bright stars are turned off here because Stars gives them chosen places.
        using var sky = Backdrop.Base(BackdropMood.Calm, Sky, width, height, hasBrightStars: false);
        using var dust = Backdrop.Dust(BackdropMood.Calm, Sky, width, height);
        canvas.DrawImage(sky, 0, 0, SKSamplingOptions.Default);
        canvas.DrawImage(dust, 0, 0, SKSamplingOptions.Default);
        // One star for 14,000 pixels, rounded down: 148 at 1920 by 1080. The class name goes into
        // the generator, so renaming the class can change the stars.
        StarField.Paint(canvas, new Rng(nameof(Dawn), Sky), width, height, width * height / 14_000, 1.7f);
        foreach (var (x, y, reach, colour) in Stars)
        {
            // At 1920 by 1080 the star at 0.79, 0.44 lands at 960 + 853 = 1813 across and 475
            // down.
            StarField.PaintBright(canvas, (width / 2f) + (x * height), y * height, reach * height, new SKColor(colour));
        }

        PaintWorld(canvas, SKRect.Create(width, height));
    });

    private static void PaintWorld(SKCanvas canvas, SKRect box)
    {
        // Code is compiled here, so a mistake in it shows only at run time: the effect is then
        // null and the compiler's text goes into the exception.
        using var effect = SKRuntimeEffect.CreateShader(Code, out var errors)
            ?? throw new InvalidOperationException(errors);
        using var uniforms = new SKRuntimeEffectUniforms(effect);
        // The names must match the uniforms declared in Code, and a float2 takes an array of two.
        uniforms["size"] = new[] { box.Width, box.Height };
        uniforms["world"] = new[] { World.X, World.Y };
        uniforms["radius"] = Radius;
        // Y points down, so a negative angle points up. This one lies a little to the left of
        // straight up and puts the sun at about 0.51, 0.85, which is 0.004 outside the rim.
        uniforms["sunAngle"] = -1.80f;

        // The world covers the stars; its light is then added to everything.
        using var body = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        // Light is only added afterwards, so stars left standing here would shine through the
        // night side.
        canvas.DrawCircle(World.X * box.Height, World.Y * box.Height, Radius * box.Height, body);
        using var shader = effect.ToShader(uniforms);
        using var light = new SKPaint { Shader = shader, IsDither = true };

        // The player waits for this picture at the first start, and a shader runs on one core.
        var rows = ((int)box.Height + Bands - 1) / Bands;
        // Rows are rounded up so that the bands cover the whole height: 1080 gives 68, or 1088 in
        // all, and the last 8 fall below the edge. Rounded down, 67 would leave 8 rows without
        // light.
        var bands = new SKImage[Bands];
        // A band goes into the slot of its own number, so the order holds whichever ends first.
        // The call returns when all are done, and only then may the shared paint be disposed.
        Parallel.For(0, Bands, i => bands[i] = Picture.Draw((int)box.Width, rows, band =>
        {
            // Shifts the band up to its part, so the shader still gets places in the whole
            // picture. At a height of 1080, band 3 starts at row 204.
            band.Translate(0, -i * rows);
            band.DrawRect(box, light);
        }));
        // Adding leaves the sky as it was where the shader gives black; plain drawing would cover
        // it, since the shader's pixels are opaque.
        using var added = new SKPaint { BlendMode = SKBlendMode.Plus };
        for (var i = 0; i < Bands; i++)
        {
            using var band = bands[i];
            canvas.Place(band, 0, i * rows, added);
        }
    }
}
