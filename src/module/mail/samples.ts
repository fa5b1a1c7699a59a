import { samples } from '#framework/view/samples';
import { giftsOf, MailModule } from './MailModule';
import * as views from './views';

export default samples(views, {
  MailDetailPanel: () => {
    const letters = [...MailModule.Ins.getMailList()];
    return { uuid: (letters.find((mail) => giftsOf(mail).length) ?? letters[0])?.uuid ?? '' };
  },
  MailPrivateSendPanel: () => ({ playerId: 7 }),
});
