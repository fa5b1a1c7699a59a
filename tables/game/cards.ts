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
    {
      key: MailType.EMailTypeMonthCardReward,
      theme: say('礼卡每日奖励补发', 'Daily Gifts of a Card'),
      content: [
        say('这些奖励来自', 'Card:'),
        say('，是你还没有领取的每日奖励。', '. Here are the daily gifts that you had not claimed.'),
      ],
    },
  ]),
];
