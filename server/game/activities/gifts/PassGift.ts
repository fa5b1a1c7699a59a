import type { Triple } from '#config/column/columns';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { ActView334GiftType as Kind, stageGifts } from '#rules/activities/stageGifts';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { canyonRecord } from '../../canyon/round';
import { mazeRecord } from '../../maze/run';
import { asTimePasses } from '../../world/index';
import type { Act } from '../Act';
import { activity, goodsOf, newsDesk, type Sale } from '../activity';
import { mayOfferNow, OFFER_TIME } from '../milestones';
import { always } from '../runs';
import { worthOfGift } from '../timedGifts';

const code = ActivityType.PassGift;
const PERCENT = 100;

/** Dearer packs belong to later goals. */
const packs: readonly { yuan: number; gives: readonly Triple[] }[] = [
  { yuan: 6, gives: [diamonds(120), item(Item.SummonTicket, 3), item(Item.Torch, 2)] },
  { yuan: 12, gives: [diamonds(240), item(Item.SummonTicket, 6), item(Item.Torch, 4)] },
  { yuan: 30, gives: [diamonds(600), item(Item.SummonTicket, 14), item(Item.RedShard, 10)] },
];
/** Kinds of goals, number of the first gift, and the stages, waves, floors or days to reach. */
const goalKinds = [
  [Kind.PassGift, 1, [30, 50, 70, 90, 110, 130, 150, 180, 210, 250]],
  [Kind.ValleyGuardBattleGift, 21, [5, 10, 20, 30, 40, 50]],
  [Kind.AbyssLabyrinthGift, 41, [1, 2, 4, 6, 8, 10]],
  [Kind.TimeGift, 61, [14, 42, 70, 98, 126, 154]],
] as const;
const gifts = goalKinds.flatMap(([kind, first, goals]) =>
  goals.map((at, place) => ({
    kind,
    at,
    gift: first + place,
    ...packs[Math.min(packs.length - 1, Math.floor((place * packs.length) / goals.length))],
  })),
);

interface OfferState {
  /** Offers by gift number. */
  offers: Record<number, { giftType: Kind; endDt: number }>;
  /** Last goal that was considered for an offer, by kind. */
  passed: Partial<Record<Kind, number>>;
}

const reachedBy = (act: Act): Partial<Record<Kind, number>> => ({
  [Kind.PassGift]: act.reached(TaskDeed.HangUpSystemSection),
  [Kind.ValleyGuardBattleGift]: canyonRecord(act.player),
  [Kind.AbyssLabyrinthGift]: mazeRecord(act.player),
  [Kind.TimeGift]: act.day - 1,
});

function offer({ own: { offers }, now }: Act<OfferState>, { gift, kind }: (typeof gifts)[number]): void {
  offers[gift] = { giftType: kind, endDt: now + OFFER_TIME };
}

/**
 * Offers the gift of the last goal that the player has reached since the last call. If no offer may be made now, the
 * goal is skipped, except for days played: their gifts are offered later.
 */
function offerNew(act: Act<OfferState>): void {
  const { passed } = act.own;
  for (const [kind] of goalKinds) {
    const [from, to] = [passed[kind] ?? 0, reachedBy(act)[kind] ?? 0];
    const gift = gifts.findLast((each) => each.kind === kind && from < each.at && each.at <= to);
    if (!gift) continue;
    const isFree = mayOfferNow(act);
    if (isFree) offer(act, gift);
    if (isFree || kind !== Kind.TimeGift) passed[kind] = gift.at;
  }
}

const sells: Record<number, Sale<OfferState>> = {};
for (const { gift, yuan, gives } of gifts) {
  sells[gift] = { yuan, gives, most: 1, mayBuy: ({ own, now }) => now <= (own.offers[gift]?.endDt ?? 0) };
}

activity({
  code,
  shows: { title: say('限时乐惠', 'Stage Pack'), icon: 'sports-medal', stage: 10 },
  runs: always,
  rule: stageGifts,
  config: goalKinds.map(([kind]) => [
    ...[kind, 0],
    gifts
      .filter((one) => one.kind === kind)
      .map(({ gift, at, gives, yuan }) => {
        const worth = Math.floor((PERCENT * worthOfGift(gives)) / yuan);
        return [gift, goodsOf(code, gift), at, gives, worth] as const;
      }),
  ]) as never,
  keeps: (): OfferState => ({ offers: {}, passed: {} }),
  tell(act) {
    offerNew(act);
    const { offers } = act.own;
    const targeted = gifts.flatMap(({ gift }) => (act.bought(gift) ? [gift] : []));
    return { targeted, timeLimit: offers as never };
  },
  sells,
  enrich(act) {
    for (const kind of [Kind.PassGift, Kind.ValleyGuardBattleGift, Kind.AbyssLabyrinthGift]) {
      const gift = gifts.findLast((one) => one.kind === kind);
      if (gift) offer(act, gift);
    }
  },
});

/** Progress at the last request. Waves and floors are reported by no deed, so each request looks for new ones. */
const lastProgress = new WeakMap<object, number>();
asTimePasses((player) => {
  const progress = canyonRecord(player) + mazeRecord(player);
  const before = lastProgress.get(player);
  lastProgress.set(player, progress);
  if (before !== undefined && before !== progress) newsDesk.tell(player, code);
});
