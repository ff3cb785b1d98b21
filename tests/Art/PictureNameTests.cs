using Xunit;

namespace Voidrim.Art.Tests;

public class PictureNameTests
{
    [Theory]
    [InlineData("Rig_3_7_4")]
    [InlineData("rig_3_7_4@2")]
    [InlineData("10001")]
    [InlineData("npc0")]
    [InlineData("goodsBg_2_5")]
    [InlineData("league12")]
    [InlineData("Planet_3_1")]
    public void A_name_of_a_family_draws_something(string name)
    {
        PictureRecipe? recipe = Pictures.Find(name);
        Assert.NotNull(recipe);
        using var picture = recipe.Draw(0.5f);
        Assert.Equal((int)MathF.Round(recipe.Width * 0.5f), picture.Width);
        using var pixels = picture.PeekPixels();
        Assert.True(pixels.GetPixelSpan().ContainsAnyExcept((byte)0), "an empty picture");
    }

    [Theory]
    [InlineData("")]
    [InlineData("Nothing_1")]
    [InlineData("../Rig_1_1")]
    [InlineData("Symbol_1")]
    [InlineData("Symbol_NoSuchSymbol")]
    public void An_unknown_name_has_no_picture(string name) => Assert.Null(Pictures.Find(name));

    [Theory]
    [InlineData("ResourceEff1_")]
    [InlineData("Bomb_101")]
    public void All_frames_of_a_film_are_pictures_of_one_size(string prefix)
    {
        FrameRecipe? film = Pictures.Frames(prefix);
        Assert.NotNull(film);
        Assert.Single(film.Names.Select(name => Pictures.Find(name)).Select(frame => (frame!.Width, frame.Height)).Distinct());
        Assert.Null(Pictures.Find($"{prefix}~{film.Names.Count}"));
    }
}
