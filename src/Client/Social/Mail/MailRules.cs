using Voidrim.Protocol;

namespace Voidrim.Client;

internal static class MailRules
{
    extension(proto_mail_info mail)
    {
        /// <summary>Such a mail is never deleted.</summary>
        public bool HasGoodsWaiting => !mail.is_receive && mail.goods_list.Count > 0;
    }
}
