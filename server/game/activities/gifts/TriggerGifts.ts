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
  /** From this level, or from so many stars on. */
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
/** So many levels, or stars, lie between two gifts. */
const STEP: Readonly<Record<GiftTrigger, number>> = { [TeamLevelUp]: 10, [HeroUpStar]: 1 };

interface Grown {
  gifts: GrownGift[];
  count: number;
  /** The last level, and the most stars, that have had their chance. */
  seen: Partial<Record<GiftTrigger, number>>;
}

function grant(
  { own, player, now }: Act<Grown>,
  triggerType: GiftTrigger,
  value: number,
  triggerKey: number,
): void {
  const gift = gifts.findLastIndex(({ trigger, from }) => trigger === triggerType && from <= value);
  const uuid = `${player.id}_g${++own.count}`;
  own.gifts.push({ uuid, code: gift + 1, triggerDt: now, buyDt: 0, triggerType, triggerKey });
}

/** A new level, or a hero with more stars than any before him, may bring one. */
function grantNew(act: Act<Grown>): void {
  const { seen } = act.own;
  // Whoever summons a hero, or gives him a star, hears of it.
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
    const step = Math.floor(value / STEP[trigger]);
    if (step <= (seen[trigger] ?? 0)) continue;
    seen[trigger] = step;
    const isWorthOne = gifts.some((gift) => gift.trigger === trigger && gift.from <= value);
    if (isWorthOne && mayOfferNow(act)) grant(act, trigger, value, key);
  }
}

const runs = ({ own, now }: Act, code: number) =>
  (own as Grown).gifts.find((gift) => gift.code === code && !gift.buyDt && now < gift.triggerDt + OFFER_TIME);

/** It may be paid when its time is over. */
const unpaid = ({ own }: Act, code: number) =>
  (own as Grown).gifts.findLast((gift) => gift.code === code && !gift.buyDt);

const sells: Record<number, Sale> = {};
gifts.forEach(({ yuan, gives }, place) => {
  const gift = place + 1;
  sells[gift] = {
    yuan,
    gives,
    // Each that he is offered is sold once.
    most: (act) => act.bought(gift) + (unpaid(act, gift) ? 1 : 0),
    mayBuy: (act) => runs(act, gift) !== undefined,
    after: (act) => Object.assign(runs(act, gift) ?? unpaid(act, gift) ?? {}, { buyDt: act.now }),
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
  keeps: (): Grown => ({ gifts: [], count: 0, seen: {} }),
  tell(act) {
    grantNew(act);
    // Old ones are nobody's concern.
    act.own.gifts = act.own.gifts.filter(({ triggerDt }) => act.now < triggerDt + 2 * OFFER_TIME);
    return { gifts: JSON.stringify(act.own.gifts) as never };
  },
  sells,
  enrich(act) {
    grant(act, TeamLevelUp, 60, 60);
    grant(act, HeroUpStar, 8, heroCode(1, 8));
  },
});
