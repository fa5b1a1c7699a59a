import { VipUpgradeLO } from '#config/table/shops';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { dayOf, renew } from '../../days';
import { amountsOf, times } from '../../entities';
import { vipOf } from '../../recharge/vipOf';
import { sendMail } from '../../world/index';
import { activity } from '../activity';
import { foreverCard } from '../cardTerms';
import { always } from '../runs';

const card = foreverCard({
  code: ActivityType.WholeLifeCard,
  yuan: 68,
  hours: 2,
  percent: 20,
  atOnce: [diamonds(300), item(Item.SummonTicket, 5), share(6800, Item.Honey)],
  daily: [diamonds(50), item(Item.SummonTicket, 1)],
});

type Holder = Parameters<typeof card.tell>[0];

/** Mails the diamonds of the days since the last mail, or since the order. Higher VIP levels get more. */
function sendDiamonds({ own, player, now }: Holder): void {
  const today = dayOf(now);
  const lastMailed = own.mailedDay ?? dayOf(own.buyDt) - 1;
  if (!own.buyDt || !renew(own, 'mailedDay', today)) return;
  const gift = VipUpgradeLO.get(Math.max(1, vipOf(player)))?.wholeLifeCardEmailRewards;
  if (gift)
    sendMail(player, MailType.EMailTypeWholeLifeCardReward, times(amountsOf(gift), today - lastMailed));
}

/** Its page shows all cards. */
activity({
  code: ActivityType.WholeLifeCard,
  shows: {
    title: say('尊享卡', 'Cards'),
    icon: 'crown',
    mood: 'day',
    stage: 40,
    entrance: Entrance.FIX,
    place: 21,
  },
  runs: always,
  ...card,
  tell(act) {
    sendDiamonds(act);
    return card.tell(act);
  },
});
