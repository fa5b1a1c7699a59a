import { UnlockLO } from '#config/table/guide';
import { BroadcastLO, MailLO } from '#config/table/messages';
import { BroadcastType, ChatChannel, ChatJump } from '#proxy/proto/ChatProto';
import { EntityType, Feature, SystemMessageShow, UnlockType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { allLines } from '#server/game/chat/lines';
import { rows } from '../format/TableContent';
import { diamonds, Item, item, share } from './codes';
import { constantRows } from './constantRows';
import { say } from './say';

// Registers the English of what neighbours, the simulated players, say.
for (const [source, english] of allLines) say(source, english);

/** Links in announcements: to the card of a player, to the details of a thing, and to a feature. */
const player = [ChatJump.ShowInfo, '', 0, EntityType.EEntityTypePlayer] as const;
const thing = (type: EntityType) => [ChatJump.ShowInfo, '', 0, type] as const;
const wayTo = (feature: Feature, words: string) => [ChatJump.JumpModule, words, 0, feature] as const;

const everywhere = {
  colorOffect: [],
  channel: [ChatChannel.EChatChannelTypeWorld, ChatChannel.EChatChannelTypeSystem],
  show: SystemMessageShow.BroadChatChannel,
} as const;

const stages = [
  [Feature.Mail, 8],
  [Feature.ChatWorld, 22],
  [Feature.PersonalMail, 22],
] as const;

export default [
  rows(
    UnlockLO,
    stages.map(([id, stage]) => ({ id, condition: [UnlockType.HangUpSection, stage] })),
  ),
  rows(BroadcastLO, everywhere, [
    // The server's operator writes the text.
    { id: BroadcastType.System, content: '', param: [] },
    {
      id: BroadcastType.HighGashaponFiveHero,
      content: say('恭喜%s招募到传说英雄%s', '%s has summoned the legendary hero %s!'),
      param: [player, thing(EntityType.EEntityTypeHero)],
    },
    {
      id: BroadcastType.ChallengeChampion,
      content: say('%s刷新了荣耀之塔的纪录，%s', '%s has set a record in the Tower of Glory. %s'),
      param: [player, wayTo(Feature.Champion, say('我也去', 'Up we go'))],
    },
  ]),
  constantRows({
    WelcomeGifts: [item(Item.SummonTicket, 1), diamonds(60), share(400), share(200, Item.Honey)],
  }),
  rows(MailLO, [
    {
      key: MailType.EMailTypeCreateRole,
      theme: say('欢迎来到冒险小镇', 'Welcome to Idle Realm'),
      content: [
        say(
          '这里的每条路都通向一场冒险，每个宝箱都在等人打开。带上这份见面礼，叫上伙伴们出发吧！',
          'Every road here leads to an adventure, and every chest is waiting to be opened. Take these gifts, call your friends, and off you go!',
        ),
      ],
    },
    {
      key: MailType.EMailTypeBindPhone,
      theme: say('手机绑定礼包', 'A Gift for Your Phone'),
      content: [
        say(
          '您的手机已经绑定，账号更安全了。这是客服送上的专属礼包！',
          'Your phone is linked, and your account is safer. Here is your gift from customer service!',
        ),
      ],
    },
    { key: MailType.EMailTypePersonalMessage, theme: say('来信', 'A Letter'), content: [] },
    { key: MailType.EMailTypeSystem, theme: say('系统邮件', 'From the Town Hall'), content: [] },
  ]),
];
