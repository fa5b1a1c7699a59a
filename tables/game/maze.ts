import type { Triple } from '#config/column/columns';
import { CreepLO } from '#config/table/CreepLO';
import { AbyssMazeEventLO, AbyssMazeLimitLO, AbyssMazeLO } from '#config/table/dungeons';
import { ModuleHelpLO } from '#config/table/guide';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { Feature } from '#proxy/proto/CommonProto';
import { creepAt } from '#rules/growth/stageStrength';
import { TEAM_SIZE } from '#rules/growth/teams';
import { MINE_DAMAGE } from '#rules/maze/layer';
import { creepSlots, leadsTo, linked } from '../format/links';
import { rows } from '../format/TableContent';
import { diamonds, Item, item } from './codes';
import { range } from './curves';
import { partOfIncome } from './income';
import { priceRows } from './priceRows';
import { say } from './say';
import { back, bosses } from './stages';

const LAYERS = 14;
const FIRST_CREEP = 2_000_000;
/** The stage whose strength a layer has. */
const stageOf = (layer: number) => 85 + 15 * layer;

enum Event {
  Mine = 1,
  Door = 2,
  Boss = 3,
  /** Three chests of a layer, each with something else. */
  Honey = 4,
  Iron = 5,
  Diamonds = 6,
}
const kinds: Record<Event, MazeGrid> = {
  [Event.Mine]: MazeGrid.Mine,
  [Event.Door]: MazeGrid.NextLevel,
  [Event.Boss]: MazeGrid.Boss,
  [Event.Honey]: MazeGrid.TreasureChest,
  [Event.Iron]: MazeGrid.TreasureChest,
  [Event.Diamonds]: MazeGrid.TreasureChest,
};

const chestsOf = (layer: number): [Event, Triple[]][] => [
  [Event.Honey, partOfIncome(stageOf(layer), 2, [Item.Honey])],
  [Event.Iron, partOfIncome(stageOf(layer), 2, [Item.Iron])],
  [Event.Diamonds, [diamonds(30), ...(layer % 3 ? [] : [item(Item.SummonTicket, 1)])]],
];

const creepOf = (layer: number, place: number) => FIRST_CREEP + layer * 10 + place;
/** Two helpers behind the boss, neither of them hidden by it. */
const lineUp = (layer: number) => [
  { place: 1, heroId: bosses[layer % bosses.length], ...creepAt(stageOf(layer), 2.2, 1.15) },
  { place: 2, heroId: back[layer % back.length], ...creepAt(stageOf(layer), 0.34) },
  { place: 4, heroId: back[(layer + 3) % back.length], ...creepAt(stageOf(layer), 0.34) },
];

const layers = range(1, LAYERS);

linked([AbyssMazeLO, ['creep1', 'creep2', 'creep3', 'creep4', 'creep5'], creepSlots]);
leadsTo(Feature.AbyssMaze);

export default [
  rows(
    AbyssMazeEventLO,
    Object.entries(kinds).map(([id, type]) => ({ id: Number(id), type })),
  ),
  rows(AbyssMazeLimitLO, [{ id: 1, heroes: TEAM_SIZE }]),
  rows(
    CreepLO,
    layers.flatMap((layer) =>
      lineUp(layer).map(({ place, ...creep }) => ({ code: creepOf(layer, place), ...creep })),
    ),
  ),
  rows(
    AbyssMazeLO,
    layers.map((layer) => ({
      id: layer,
      mines: 5 + Math.floor(layer / 4),
      chests: chestsOf(layer),
      creep1: [creepOf(layer, 1), 1] as const,
      creep2: [creepOf(layer, 2)] as const,
      creep3: '' as const,
      creep4: [creepOf(layer, 4)] as const,
      creep5: '' as const,
    })),
  ),
  // Prices for reviving the same hero again and again.
  priceRows(
    Feature.AbyssMaze,
    range(1, 20).map((num) => 50 * num),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.AbyssMaze,
      content: [
        [say('深渊迷宫规则', 'Deep Maze'), 1],
        [
          say(
            `每期只能进入一次，最多带${TEAM_SIZE}位英雄，进入后不能换人。不在主队的英雄会借用留守队员的等级和装备。`,
            `You can enter once each time the maze opens, with up to ${TEAM_SIZE} heroes, and the team is fixed once you are in. Heroes outside the main team borrow the levels and gear of those who stay home.`,
          ),
        ],
        [
          say(
            `点开地块寻找BOSS。数字表示周围还藏着几颗地雷；踩到地雷，最前面还站着的英雄会失去${100 * MINE_DAMAGE}%生命。`,
            `Open cells to find the boss. A number shows how many mines hide around it. A mine costs the first hero still standing ${100 * MINE_DAMAGE}% life.`,
          ),
        ],
        [
          say(
            '同一层里受的伤不会恢复。击败BOSS后去下一层，大家都会恢复全部生命。',
            "Wounds don't heal on the same floor. Beat the boss and move on, and everybody is at full life again.",
          ),
        ],
      ],
    },
  ]),
];
