/*
 * Holds the addresses of the back-end as plain strings that setHttp builds from URLHead and
 * serverPath. ChooseBackEnd picks the host for the build's region, calls setHttp and then sets
 * ShareUrl itself. The strings don't follow later changes of URLHead, so whoever changes the host
 * must call setHttp again before the next request. Callers such as getServerStateTip pass an
 * address with its values to BackEnd.Ask.
 */
namespace Voidrim.Client;

/// <summary>
/// The back-end: its host and the address of each request, whose numbered places the caller fills with escaped values. Some carry
/// passwords, because the back-end wants them so: never log them.
/// </summary>
public static partial class Common
{
    /// <summary>
    /// Must end with a slash, because serverPath and the data folder are appended to it without
    /// one.
    /// </summary>
    public static string URLHead = "";
    /// <summary>
    /// Has no slash at either end: URLHead brings the one before it, and each address begins with
    /// the one after it.
    /// </summary>
    public static string serverPath = "vq_mg_rpg_new";

    /// <summary>All hosts of the region, with "|" between them; the login tries the next when one fails.</summary>
    public static string DomainNameArr = "";
    /// <summary>
    /// Not among the addresses that setHttp builds, so a change of host leaves it as it is.
    /// </summary>
    public static string UpdateDownloadUrl = "";

    public static string LoginUrl = "";
    public static string RegisterAccountUrl = "";
    public static string GetAppstoreIdUrl = "";
    public static string GetProductListUrl = "";
    public static string WeChatOrderUrl = "";
    public static string AlipayOrderUrl = "";
    public static string PayNotifyUrl = "";
    public static string ShareNotifyUrl = "";
    public static string GetServerStateUrl = "";
    public static string GetHelpUrl = "";
    public static string UploadResUrl = "";
    public static string GetPhoneCode = "";
    public static string GetPhoneAccount = "";
    public static string GetServerLanguageUrl = "";
    public static string BindAccountUrl = "";
    /// <summary>
    /// Built by ChooseBackEnd from PublicHead, not by setHttp.
    /// </summary>
    public static string ShareUrl = "";
    public static string UserCodeTimeUrl = "";
    public static string GetEMailCodeUrl = "";
    public static string CheckCodeUrl = "";
    public static string ChangePassword = "";
    public static string GetProblemListUrl = "";
    public static string AddProblemUrl = "";
    public static string AddAnswerUrl = "";
    public static string AddReportUrl = "";
    public static string AddProblemHttpUrl = "";

    /// <summary>The host for addresses that leave the game, to a browser or to other people: without the local back-end's secret.</summary>
    public static string PublicHead => IsLocal ? new Uri(URLHead).GetLeftPart(UriPartial.Authority) + "/" : URLHead;

    /// <summary>The back-end runs on this machine.</summary>
    public static bool IsLocal => Uri.TryCreate(URLHead, UriKind.Absolute, out var head) && head.IsLoopback;

    /// <summary>Builds all addresses for the host in <see cref="URLHead"/>.</summary>
    public static void setHttp()
    {
        var path = URLHead + serverPath;
        // Values go in by position, so their order at the caller must match these numbers: the
        // account is 0, the password 1, and so on up to inter as 7.
        LoginUrl = path + "/index.php/Home/Login/login?sid={0}&pwd={1}&plat={2}&v={3}&appid={4}&platcode={5}&pid={6}&inter={7}";
        RegisterAccountUrl = path + "/index.php/Home/ServerData/register_account?plat={0}&sid={1}&pwd={2}&is_user={3}";
        GetAppstoreIdUrl = path + "/index.php/Home/Index/getaddress?appid={0}&plat_code={1}&chl={2}";
        GetProductListUrl = path + "/index.php/Home/pay/get_product_id?appid={0}&plat={1}";
        WeChatOrderUrl = path + "/index.php/Home/sdk/wei_xin/get_pay_order.html?out_trade_no={0}&total_fee={1}&body={2}&attach={3}";
        AlipayOrderUrl = path + "/index.php/Home/sdk/alipay/get_pay_order?out_trade_no={0}&total_amount={1}&body={2}&passback_params={3}";
        PayNotifyUrl = path + "/index.php/Home/sdk/pay_notify?pass_back={0}&receipt={1}";
        ShareNotifyUrl = path + "/index.php/Home/sdk/share_notify?server_id={0}&share_player_id={1}";
        GetServerStateUrl = path + "/index.php/Home/Login/getserverinfo?service_id={0}&v={1}";
        GetHelpUrl = path + "/index.php/Home/ServerData/get_contact_info?appid={0}";
        // Hangs directly on the host, outside serverPath, and has no places to fill.
        UploadResUrl = URLHead + "data/vq_rpg";
        GetPhoneCode = path + "/index.php/Home/ServerData/send_tel_code?tel={0}";
        GetPhoneAccount = path + "/index.php/Home/ServerData/get_account?tel={0}&code={1}&plat={2}";
        // The password is put in here, not by the caller, so it is escaped here too; that also
        // turns braces into percent codes, which can't be mistaken for a numbered place.
        GetServerLanguageUrl = path + "/index.php/Home/ServerData/get_back_language_list?is_client=1&backpwd="
            + Uri.EscapeDataString(Settings.Current.BackEndPassword);
        BindAccountUrl = path + "/index.php/Home/ServerData/bind_account?plat={0}&sid={1}&pwd={2}&bind_sid={3}";
        UserCodeTimeUrl = path + "/index.php/Home/ServerData/get_user_code_time?open_id={0}";
        GetEMailCodeUrl = path + "/index.php/Home/ServerData/send_mail_code?aid={0}&mail={1}&inter={2}";
        CheckCodeUrl = path + "/index.php/Home/ServerData/check_code?mail={0}&code={1}&tel={2}";
        ChangePassword = path + "/index.php/Home/ServerData/update_account_pwd?mail={0}&code={1}&tel={2}&new_pwd={3}";
        GetProblemListUrl = path + "/index.php/Home/ServerData/get_answer?server_id={0}&user_id={1}";
        AddProblemUrl = path + "/index.php/Home/ServerData/add_problem?server_id={0}&user_id={1}&name={2}&title={3}&message={4}&plat={5}";
        AddAnswerUrl = path + "/index.php/Home/ServerData/add_answer?id={0}&server_id={1}&user_id={2}&name={3}&message={4}";
        // The last two places are swapped in the text: the fourth value passed is the report type
        // and the fifth the message, although message comes first in the address.
        AddReportUrl = path
            + "/index.php/Home/ServerData/add_usesr_report?report_player_id={0}&player_id={1}&server_id={2}&message={4}&report_type={3}";
        // Starts from PublicHead instead of path because it leaves the game: with a local back-end
        // only scheme, host and port of URLHead remain, and serverPath must be added again.
        AddProblemHttpUrl = PublicHead + serverPath + "/support.html?lang={0}&version={1}&channel={2}&plat={3}";
    }
}
