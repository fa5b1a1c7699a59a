import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { turntable } from '#rules/activities/turntable';
import { pickWeighted } from '#rules/draw/pick';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Amount } from '../../entities';
import { activity } from '../activity';
import { weekly } from '../runs';

/** Cell with the best prize, from 1. */
const BEST = 8;
/** The best prize comes with this run at the latest. */
const MAX_RUNS_TO_BEST = 50;

/** Cells of the track from the upper left: chance in thousandths, and reward. */
const cells = [
  [120, share(10)],
  [100, share(15, Item.Honey)],
  [75, diamonds(10)],
  [120, share(10, Item.Iron)],
  [45, item(Item.Torch, 1)],
  [100, share(15, Item.SummonerFeather)],
  [75, item(Item.WishStar, 2)],
  [25, item(Item.SummonTicket, 3)],
  [120, share(10, Item.Honey)],
  [45, diamonds(30)],
  [100, share(15)],
  [75, share(15, Item.Iron)],
] as const;

/** Number of the other cells with the same chance, and that chance in percent. */
const chances = cells.flatMap(([chance], place) => (place + 1 === BEST ? [] : chance / 10));
const others = [...new Set(chances)]
  .sort((a, b) => a - b)
  .map((chance) => [chances.filter((each) => each === chance).length, chance] as const);
const [bestShare] = cells[BEST - 1];
const bestChance = bestShare / 10;

function giftOf(cell: number): Amount {
  const [, gift] = cells[cell - 1];
  return gift;
}

/** Cell where a run ends, from 1. */
function draw({ random }: { random(): number }, misses: number): number {
  if (misses + 1 >= MAX_RUNS_TO_BEST) return BEST;
  return cells.indexOf(pickWeighted(cells, ([chance]) => chance, random())) + 1;
}

activity({
  code: ActivityType.Turntable,
  shows: {
    title: say('幸运赛道', 'Race'),
    icon: 'racing-car',
    mood: 'dusk',
    entrance: Entrance.CYCLE,
    place: 4,
    help: [
      [say('幸运赛道', 'Race'), 1],
      [
        say(
          `挂机收益中每${FIND_TIME}分钟获得1份燃料，每份燃料可跑一次。`,
          `Your adventure earns you fuel every ${FIND_TIME} minutes. It is good for one run.`,
        ),
      ],
      [
        say(
          `招募券概率${bestChance}%，距上次获得后的第${MAX_RUNS_TO_BEST}次必得。`,
          `Each run has a ${bestChance}% chance of summoning tickets. If you win none in ${MAX_RUNS_TO_BEST - 1} runs, the next one is sure to bring them.`,
        ),
      ],
      [
        say(
          `其他奖励：${others.map(([num, chance]) => `${num}种各${chance}%`).join('，')}。`,
          `The other rewards: ${others.map(([num, chance]) => `${num} at ${chance}%`).join(', ')} each.`,
        ),
      ],
    ],
  },
  runs: weekly(7, 12),
  rule: turntable,
  config: [
    [item(Item.Fuel, 1)],
    cells.map(([chance, gift], place) => [place + 1, chance, [gift]] as const),
  ] as const,
  /** Runs since the last best prize, also in earlier editions. */
  keeps: (last?: { misses: number }) => ({ misses: last?.misses ?? 0 }),
  tell: () => ({}),
  grants: () => ({ finds: [Item.Fuel] }),
  operate(act, args) {
    const times = args.num('times');
    if (times !== 1 && times !== 10) return undefined;
    let { misses } = act.own;
    const bingo = Array.from({ length: times }, () => {
      const cell = draw(act.player.world, misses);
      misses = cell === BEST ? 0 : misses + 1;
      return cell;
    });
    return {
      costs: [item(Item.Fuel, times)],
      gives: bingo.map((cell) => giftOf(cell)),
      tells: { bingo },
      after() {
        act.own.misses = misses;
      },
    };
  },
});
