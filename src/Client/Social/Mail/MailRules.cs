using Voidrim.Protocol;

namespace Voidrim.Client;

internal static class MailRules
{
    extension(proto_mail_info mail)
    {
        /// <summary>Goods wait in the mail, so it is never deleted.</summary>
        public bool HasGoodsWaiting => !mail.is_receive && mail.goods_list.Count > 0;
    }
}
