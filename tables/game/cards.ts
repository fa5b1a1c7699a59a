import { MailLO } from '#config/table/messages';
import { MailType } from '#proxy/proto/MailProto';
import { rows } from '../format/TableContent';
import { say } from './say';

export default [
  rows(MailLO, [
    {
      key: MailType.EMailTypeWholeLifeCardReward,
      theme: say('终生卡每日奖励', 'Your Lifetime Card'),
      content: [say('这是尊享终生卡今天的奖励，请查收。', 'Here is what your card brings today. Enjoy it!')],
    },
  ]),
];
