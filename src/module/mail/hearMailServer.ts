import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { MailProxy } from '#proxy/proxy/MailProxy';
import { i18n } from '#runtime/i18n';
import type { MailModule } from './MailModule';

/** Passes server messages to the mail store. */
export function hearMailServer(mail: MailModule): void {
  const proxy = MailProxy.Ins;
  proxy.listen('GetMailListR', (_, [{ mailList }]) => mail.setMailList(mailList));
  proxy.listen('ReadMailR', (_, [{ mailList, clientReward }]) => {
    mail.readMailSuccess(mailList);
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
  });
  proxy.listen('DelMailR', (_, [{ uuids }]) => {
    mail.delEmailSuccess(uuids);
    if (!uuids.length) PopMgr.Ins.show(i18n('没有已读邮件'));
  });
  proxy.listen('NewMailP', (_, [{ mail: letter }]) => mail.AddEmail(letter));
  proxy.listen('AutoDelMailP', (_, [{ uuids }]) => mail.delEmailSuccess(uuids));
  proxy.listen('AutoModMailP', (_, [{ mailList }]) => mail.updateMailList(mailList));
  for (const reply of ['GetMailBlackListR', 'JoinMailBlackListR', 'TickOutMailBlackListR'] as const) {
    proxy.listen(reply, (_, [{ blackList }]) => mail.updateBlackList(blackList));
  }
}
