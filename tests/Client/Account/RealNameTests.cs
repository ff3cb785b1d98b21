/*
 * Covers the age check from the bare rules up to the locked game: reading a birthday from an
 * identity number, counting years, limiting what minors spend, and the window that opens again for
 * an adult's name. The first two need no game; the others start a driver and switch on the static
 * isNeedCheckId, which they switch off at their end.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The law of some regions: the player's age, and what it allows.</summary>
public sealed class RealNameTests
{
    /// <summary>
    /// Numbers have 18 characters with a check character, where a small x counts too, or 15 digits
    /// with a short year. Refused are a wrong check digit, an unknown region, 30 February, a
    /// birthday in the future and a length of 16. The February and future cases have a correct
    /// check character, so the date alone must rule them out.
    /// </summary>
    [Theory]
    [InlineData("11010519491231002X", "1949-12-31")]
    [InlineData("11010519491231002x", "1949-12-31")]
    [InlineData("110105491231002", "1949-12-31")]
    [InlineData("110105194912310021", null)]
    [InlineData("10010519491231002X", null)]
    [InlineData("110105194902300020", null)]
    [InlineData("11010520601231002X", null)]
    [InlineData("1101051949123100", null)]
    public void A_number_tells_the_birthday_or_is_none(string number, string? birthday)
    {
        Assert.Equal(birthday is not null, CheckIDCard.CheckCard(number, out var date));
        // A refused number leaves the default date.
        Assert.Equal(birthday ?? "0001-01-01", date.ToString("yyyy-MM-dd"));
    }

    /// <summary>
    /// The year counts from the birthday itself, not the day before. Someone born on 29 February
    /// turns a year older on 28 February when the year has no leap day.
    /// </summary>
    [Theory]
    [InlineData("2008-03-01", "2026-02-28", 17)]
    [InlineData("2008-03-01", "2026-03-01", 18)]
    [InlineData("2008-02-29", "2026-02-28", 18)]
    public void Birthdays_count_the_years(string born, string day, int age) =>
        Assert.Equal(age, CheckIDCard.AgeOn(DateTime.Parse(day), DateTime.Parse(born)));

    /// <summary>
    /// What was spent counts with the new price: at 12, 150 + 50 = 200 passes, while 150 + 50.01
    /// and 160 + 45 = 205 do not. At 17 a sum of 400 passes, at 7 even 1 is refused, and at 18 no
    /// limit shows.
    /// </summary>
    [Theory]
    [InlineData(7, 0, 1, false)]
    [InlineData(12, 150, 50, true)]
    [InlineData(12, 150, 50.01f, false)]
    [InlineData(12, 160, 45, false)]
    [InlineData(17, 300, 100, true)]
    [InlineData(18, 9000, 648, true)]
    public void Minors_spend_little(short age, int spent, float price, bool isAllowed)
    {
        using var driver = GameDriver.InGame();
        Common.isNeedCheckId = true;
        Common.userAge = age;
        Common.userVo.pay_all_money = spent;
        Assert.Equal(isAllowed, CheckIdWin.checkPayIsAllow(price));
        Common.isNeedCheckId = false;
    }

    [Fact]
    public void When_a_minors_time_is_up_only_an_adults_name_opens_the_game()
    {
        using var driver = new GameDriver(settings: new ServerSettings { ChecksAge = true });
        driver.Enter();
        Common.isNeedCheckId = true;
        Common.userAge = 0;
        // Leaves three seconds of play, so the time runs out within the test.
        Common.userVo.last_user_code_time = 3;
        driver.OpenWindow(WinName.SysWin);
        driver.Run(0.6);
        Assert.Equal(IncClass.Inter(Say.PlayTimeLeft, "00:00:01"), driver.Text("Main/SysWin/AnchorTopLeft/functionBox/checkIdBt/timeLab"));

        // A window that he has opened himself is locked too.
        CheckIdWin.Open();
        driver.WaitFor("Main/CheckIdWin/timeLab");
        driver.Run(0.5);

        // Closing and confirming must not free the player: the window is still open afterwards.
        driver.Click("Main/CheckIdWin/closeBt");
        driver.Run(0.5);
        driver.Confirm();
        Assert.True(Windows.IsOpen(WinName.CheckIdWin));

        driver.Type("Main/CheckIdWin/inputName", "王小明");
        driver.Type("Main/CheckIdWin/inputId", "11010519491231002X");
        driver.Click("Main/CheckIdWin/confirmBt");
        // The window closes once the name and number are accepted, and the number's birthday makes
        // the player an adult.
        driver.WaitUntil(() => !Windows.IsOpen(WinName.CheckIdWin), "the game to be open again");
        Assert.True(Common.userAge >= AccountRules.Adult);
        Common.isNeedCheckId = false;
    }
}
