import { CreepLO } from '#config/table/CreepLO';
import { ChampionLO } from '#config/table/dungeons';
import { ModuleHelpLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { creepAt, strengthAt } from '#rules/growth/stageStrength';
import { creepSlots, linked } from '../format/links';
import { rows } from '../format/TableContent';
import { diamonds, Item, item } from './codes';
import { tower } from './constants';
import { range, round } from './curves';
import { incomeOf } from './income';
import { say } from './say';
import { back, bosses, front } from './stages';

const FLOORS = 290;
/** Floors of one tower. The last one has a chest. */
const FLOORS_PER_TOWER = 10;
/** Minutes until the player gets another try. */
const RECOVERY_MINUTES = tower.RecoveryCD / 60;
const FIRST_CREEP = 1_000_000;

const isTop = (floor: number) => floor % FLOORS_PER_TOWER === 0;
/** The stage whose strength a floor has. The last floor of each tower but the first is much harder. */
const stageOf = (floor: number) => floor + (isTop(floor) && floor > FLOORS_PER_TOWER ? 16 : 10);

/** The part of the gold and honey of that stage which a floor brings. */
const REWARD_SHARE = 0.3;
const treats = (stage: number) =>
  incomeOf(stage)
    .filter(([, code], place) => place === 0 || code === Item.Honey)
    .map(([type, code, num]) => [type, code, Math.max(1, round(num * REWARD_SHARE))] as const);

/** Two in front, three behind, with new faces on every floor. */
function lineUp(floor: number): number[] {
  const leader = isTop(floor)
    ? bosses[(floor / FLOORS_PER_TOWER) % bosses.length]
    : front[floor % front.length];
  const second = front[(floor + 3) % front.length];
  return [leader, second, ...[0, 2, 5].map((step) => back[(floor + step) % back.length])];
}

const floors = range(1, FLOORS);
const creepOf = (floor: number, place: number) => FIRST_CREEP + floor * 10 + place;

const creeps = floors.flatMap((floor) =>
  lineUp(floor).map((heroId, place) => ({
    code: creepOf(floor, place + 1),
    heroId,
    ...creepAt(stageOf(floor)),
  })),
);

linked([ChampionLO, ['creep1', 'creep2', 'creep3', 'creep4', 'creep5'], creepSlots]);

export default [
  rows(CreepLO, creeps),
  rows(
    ChampionLO,
    floors.map((floor) => {
      const tower = Math.ceil(floor / FLOORS_PER_TOWER);
      return {
        id: floor,
        towerName: say(`第${tower}塔`, `Tower ${tower}`),
        name: say(`第${floor}层`, `Floor ${floor}`),
        fightCapacity: strengthAt(stageOf(floor)),
        passReward: [...treats(stageOf(floor)), diamonds(10)],
        achievementReward: isTop(floor) ? [item(Item.SummonTicket, 1), diamonds(50)] : '',
        creep1: [creepOf(floor, 1)],
        creep2: [creepOf(floor, 2)],
        creep3: [creepOf(floor, 3)],
        creep4: [creepOf(floor, 4)],
        creep5: [creepOf(floor, 5)],
        positionType: '',
      };
    }),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.Champion,
      content: [
        [say('荣耀之塔规则', 'The Tower'), 1],
        [
          say(
            `每一层都有守卫。打赢后向上一层，每${FLOORS_PER_TOWER}层有一个宝箱。每${RECOVERY_MINUTES}分钟恢复一次挑战机会，输了也会用掉一次。`,
            `Every floor has guards. Win to climb one floor; there is a chest after every ${FLOORS_PER_TOWER}. You get one try back every ${RECOVERY_MINUTES} minutes, and a lost fight costs one too.`,
          ),
        ],
      ],
    },
  ]),
];
