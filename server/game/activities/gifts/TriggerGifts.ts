import type { Triple } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { GiftTrigger } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { type GrownGift, growthGifts } from '#rules/activities/growthGifts';
import { diamonds, heroCode, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { heroesOf } from '../../heroes/state';
import type { Act } from '../Act';
import { activity, goodsOf, type Sale } from '../activity';
import { mayOfferNow, OFFER_TIME } from '../milestones';
import { always } from '../runs';

const code = ActivityType.TriggerGifts;
const { TeamLevelUp, HeroUpStar } = GiftTrigger;

const gifts: readonly {
  readonly trigger: GiftTrigger;
  /** Lowest level, or number of stars, that brings the gift. */
  readonly from: number;
  readonly yuan: number;
  readonly gives: readonly Triple[];
}[] = [
  {
    trigger: TeamLevelUp,
    from: 10,
    yuan: 6,
    gives: [diamonds(120), share(600, Item.Honey), item(Item.Torch, 2)],
  },
  {
    trigger: TeamLevelUp,
    from: 60,
    yuan: 12,
    gives: [diamonds(240), share(800, Item.Honey), share(400, Item.SummonerFeather)],
  },
  {
    trigger: HeroUpStar,
    from: 3,
    yuan: 6,
    gives: [diamonds(120), item(Item.SummonTicket, 3), share(600, Item.Iron)],
  },
  {
    trigger: HeroUpStar,
    from: 8,
    yuan: 30,
    gives: [diamonds(600), item(Item.SummonTicket, 12), item(Item.RedShard, 15)],
  },
];
/** Number of levels or stars between two offers. */
const OFFER_INTERVAL: Readonly<Record<GiftTrigger, number>> = { [TeamLevelUp]: 10, [HeroUpStar]: 1 };

interface GrowthState {
  gifts: GrownGift[];
  /** Number of gifts offered until now, for their ids. */
  count: number;
  /** Last steps of level and stars that were considered for an offer. */
  seen: Partial<Record<GiftTrigger, number>>;
}

function addOffer(
  { own, player, now }: Act<GrowthState>,
  triggerType: GiftTrigger,
  value: number,
  triggerKey: number,
): void {
  const gift = gifts.findLastIndex(({ trigger, from }) => trigger === triggerType && from <= value);
  const uuid = `${player.id}_g${++own.count}`;
  own.gifts.push({ uuid, code: gift + 1, triggerDt: now, buyDt: 0, triggerType, triggerKey });
}

/** Offers a gift for a new level, or for a hero with more stars than any before. */
function offerNew(act: Act<GrowthState>): void {
  const { seen } = act.own;
  // After these deeds the client gets new data, and with them the gift.
  for (const deed of [TaskDeed.HighGashaponTimes, TaskDeed.HeroUpStarTimes, TaskDeed.CompoundHeroTimes])
    act.reached(deed);
  const level = act.reached(TaskDeed.LevelUpTeam);
  const starsOf = (hero: number) => HeroLO.get(hero)?.initStar ?? 0;
  const { heroes } = heroesOf(act.player);
  const best = heroes.map((hero) => hero.code).sort((a, b) => starsOf(b) - starsOf(a))[0] ?? 0;
  for (const [trigger, value, key] of [
    [HeroUpStar, starsOf(best), best],
    [TeamLevelUp, level, level],
  ] as const) {
    const step = Math.floor(value / OFFER_INTERVAL[trigger]);
    if (step <= (seen[trigger] ?? 0)) continue;
    seen[trigger] = step;
    const isWorthOne = gifts.some((gift) => gift.trigger === trigger && gift.from <= value);
    if (isWorthOne && mayOfferNow(act)) addOffer(act, trigger, value, key);
  }
}

const runningOffer = ({ own, now }: Act<GrowthState>, code: number) =>
  own.gifts.find((gift) => gift.code === code && !gift.buyDt && now < gift.triggerDt + OFFER_TIME);

/** For payments that arrive after the end of the offer. */
const unpaidOffer = ({ own }: Act<GrowthState>, code: number) =>
  own.gifts.findLast((gift) => gift.code === code && !gift.buyDt);

const sells: Record<number, Sale<GrowthState>> = {};
gifts.forEach(({ yuan, gives }, place) => {
  const gift = place + 1;
  sells[gift] = {
    yuan,
    gives,
    // Each offer is sold once.
    most: (act) => act.bought(gift) + (unpaidOffer(act, gift) ? 1 : 0),
    mayBuy: (act) => runningOffer(act, gift) !== undefined,
    after: (act) =>
      Object.assign(runningOffer(act, gift) ?? unpaidOffer(act, gift) ?? {}, { buyDt: act.now }),
  };
});

activity({
  code,
  shows: { title: say('成长惊喜礼包', 'Growth Gift'), icon: 'seedling', stage: 10 },
  runs: always,
  rule: growthGifts,
  config: [
    gifts.map(({ gives }, place) => [place + 1, goodsOf(code, place + 1), gives, OFFER_TIME] as const),
  ] as const,
  keeps: (): GrowthState => ({ gifts: [], count: 0, seen: {} }),
  tell(act) {
    offerNew(act);
    // Offers are kept for a while after their end, for late payments.
    act.own.gifts = act.own.gifts.filter(({ triggerDt }) => act.now < triggerDt + 2 * OFFER_TIME);
    return { gifts: JSON.stringify(act.own.gifts) as never };
  },
  sells,
  enrich(act) {
    addOffer(act, TeamLevelUp, 60, 60);
    addOffer(act, HeroUpStar, 8, heroCode(1, 8));
  },
});
