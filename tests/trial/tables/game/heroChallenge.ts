import { ConstLO } from '#config/table/ConstLO';
import { MailLO } from '#config/table/messages';
import { MailType } from '#proxy/proto/MailProto';
import { rows } from '#tables/format/TableContent';
import { Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';

export default [
  rows(ConstLO, [{ key: 'NeighboursGift', constValue: JSON.stringify([item(Item.Honey, 5)]) }]),
  rows(MailLO, [
    {
      key: MailType.EMailTypePlatformGift,
      theme: say('邻居的礼物', 'A Gift'),
      content: [say('你的邻居', 'Your neighbour'), say('给你带来了蜂蜜！', ' has brought you honey!')],
    },
  ]),
];
