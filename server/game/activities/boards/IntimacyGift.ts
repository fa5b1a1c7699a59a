import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { intimacy, stageOf } from '#rules/activities/intimacy';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, heroCode, Item, item } from '#tables/game/codes';
import { roster } from '#tables/game/roster';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import { activity } from '../activity';
import { festival } from '../runs';

interface Affection {
  /** Affection points by hero code. */
  intimacy: Record<string, number>;
}

const friends = ['person-fairy', 'person-elf', 'person-genie'].map((model) =>
  heroCode(roster.find((hero) => hero.model === model)?.kind ?? 1, 1),
);

/**
 * Gifts, and the affection that they bring. The first two come with the earnings. They are given several at a time, so
 * that a day's supply takes eight taps.
 */
const gifts: readonly (readonly [thing: Amount, gain: number])[] = [
  [item(Item.Lollipop, 10), 10],
  [item(Item.Tulips, 6), 30],
  [item(Item.Chocolate, 1), 10],
  [item(Item.CrystalBall, 1), 30],
  [item(Item.WishStar, 1), 5],
  [item(Item.BaitShrimp, 1), 1],
  [item(Item.Torch, 1), 5],
  [item(Item.Hourglass, 1), 1],
  [item(Item.TransformDust, 1), 5],
  [item(Item.QuickBattleTicket, 1), 10],
];

/** Affection points between two rewards. The screen's bar is made for 100. */
const POINTS_PER_REWARD = 100;
const REWARDS = 8;
const stages = Array.from({ length: REWARDS }, (_, i): readonly [number, Amount[]] => {
  const isFine = i % 2 === 1;
  const present = isFine ? item(Item.CrystalBall, 1) : item(Item.Chocolate, 1);
  return [(i + 1) * POINTS_PER_REWARD, [item(Item.SummonTicket, 1), present, diamonds(isFine ? 30 : 10)]];
});

activity({
  code: ActivityType.IWD_IntimacyGift,
  shows: {
    title: say('心意相通', 'Affection'),
    icon: 'heart-with-ribbon',
    mood: 'sweet',
    entrance: Entrance.COMMON2,
    place: 4,
    help: [
      [say('心意相通', 'Affection'), 1],
      [
        say(
          `挂机收益中每${FIND_TIME}分钟获得1根棒棒糖和1束春日花束。`,
          `Your adventure earns you a lollipop and spring flowers every ${FIND_TIME} minutes.`,
        ),
      ],
      [
        say(
          `赠送礼物提升亲密度，每${POINTS_PER_REWARD}点可领取一份奖励，每位英雄共${REWARDS}份。`,
          `Gifts raise affection. Every ${POINTS_PER_REWARD} points bring a reward, ${REWARDS} from each hero.`,
        ),
      ],
      [say('巧克力和梦幻水晶球来自英雄的回礼。', 'Heroes give chocolate and dream globes in return.')],
    ],
  },
  runs: festival(4, 12),
  rule: intimacy,
  config: friends.map((hero) => [hero, stages, gifts] as const),
  // Points towards the next reward count on.
  keeps: (last?: Affection): Affection => ({
    intimacy: Object.fromEntries(
      Object.entries(last?.intimacy ?? {}).map(([id, points]) => [id, points % POINTS_PER_REWARD]),
    ),
  }),
  tell: (act) =>
    friends.map((id) => ({
      id,
      intimacy: act.own.intimacy[id] ?? 0,
      rewardInfo: stages.map(([target]) => target).filter((target) => act.taken(stageOf(id, target))),
    })),
  grants: () => ({ finds: [Item.Lollipop, Item.Tulips] }),
  // A claim includes all earlier stages of the same hero.
  claims(args) {
    const [id, last] = [args.num('id'), args.num('target')];
    return stages.flatMap(([target]) => (target <= last ? [stageOf(id, target)] : []));
  },
  operate(act, args) {
    const id = args.num('id');
    const gift = gifts.find(([[, code]]) => code === args.num('itemId'));
    if (!gift || !friends.includes(id)) return undefined;
    const [thing, gain] = gift;
    return {
      costs: [thing],
      after() {
        act.own.intimacy[id] = (act.own.intimacy[id] ?? 0) + gain;
      },
    };
  },
  enrich(act) {
    const [first, second] = friends;
    act.own.intimacy = { [first]: 270, [second]: 130 };
    act.take(stageOf(first, POINTS_PER_REWARD));
    act.take(stageOf(first, 2 * POINTS_PER_REWARD));
  },
});
