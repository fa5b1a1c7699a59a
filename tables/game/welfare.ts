import { ActivityElementLO } from '#config/table/activities';
import type { HelpRow } from '#config/table/helpRow';
import { MailLO } from '#config/table/messages';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

const jigsawHelp: readonly HelpRow[] = [
  [say('拼图派对', 'Jigsaw'), 1],
  [
    say(
      '完成任务点亮拼图，每块都有奖励。',
      'Each task you complete brings a piece of the picture and a reward.',
    ),
  ],
  [say('一行拼图全部点亮后可以打开宝箱。', 'A whole row opens a chest.')],
  [say('打开所有宝箱后可以领取大奖。', 'Open all the chests to earn the big reward.')],
];

export default [
  rows(ActivityElementLO, blank(ActivityElementLO), [{ code: ActivityType.SdBlessing, help: jigsawHelp }]),
  rows(MailLO, [
    {
      key: MailType.EMailTypeInvitationCode,
      theme: say('礼包码奖励', 'Your Gift Code'),
      content: [say('兑换成功，这是礼包码的奖励。', 'Here are the rewards for your code. Enjoy!')],
    },
  ]),
];
