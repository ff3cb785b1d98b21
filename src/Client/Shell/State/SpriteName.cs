namespace Voidrim.Client;

/// <summary>Pictures of buttons with two states. Which one a button shows is its state.</summary>
public static class SpriteName
{
    public const string ChooseBtOn = "ChooseTypeBt1_1";
    public const string ChooseBtOff = "ChooseTypeBt1_0";
    public const string ChooseYes = "Common_ChooseBt2";
    public const string ChooseNo = "Common_ChooseBt0";

    public static string Switch(bool isOn) => isOn ? ChooseBtOn : ChooseBtOff;

    public static string Tick(bool isOn) => isOn ? ChooseYes : ChooseNo;
}
