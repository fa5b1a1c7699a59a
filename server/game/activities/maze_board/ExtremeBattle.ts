import { HangUpLO } from '#config/table/hangUp';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { floorChallenge } from '#rules/activities/floors';
import { passReward } from '#rules/growth/earnings';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { challenge } from '../../battles/challenge';
import { enemyTeam } from '../../battles/teams';
import { type Amount, give } from '../../entities';
import { countDeed } from '../../tasks/deeds';
import type { Act } from '../Act';
import { activity, type Outcome, type Shows } from '../activity';
import { festival, type Runs, weekly } from '../runs';
import { CYCLES, FLOORS, lineUp, stageOf } from './floors';

/** Reward of a floor as a share of what the stage of the same difficulty gives. */
const STAGE_SHARE = 0.3;
/** Every fifth floor brings a summoning ticket, the others diamonds. */
const TICKET_INTERVAL = 5;

interface Climb {
  /** Each cycle has the same number of floors, with stronger opponents. */
  cycle: number;
  /** Next floor to beat; `FLOORS + 1` after the last one. */
  floor: number;
  /** Day of the run on which the last floor was beaten. */
  doneDay: number;
}

function rewardsOf(cycle: number, floor: number): readonly Amount[] {
  // The last floors are harder than any stage.
  const stage = Math.min(HangUpLO.store.length, stageOf(cycle, floor));
  const rewards = passReward(stage).filter(([, code], place) => !place || code === Item.Honey);
  const share = rewards.map(
    ([type, code, num]): Amount => [type, code, Math.max(1, Math.round(num * STAGE_SHARE))],
  );
  return [...share, floor % TICKET_INTERVAL ? diamonds(10) : item(Item.SummonTicket, 1)];
}

/** The current floor. The day after the last floor is beaten, the next cycle begins. */
function climbOf({ own, day }: Act<Climb>): Climb {
  const isOver = own.floor > FLOORS && own.doneDay < day && own.cycle < CYCLES;
  return isOver ? { cycle: own.cycle + 1, floor: 1, doneDay: 0 } : own;
}

const floorsOf = (cycle: number) =>
  Array.from({ length: FLOORS }, (_, i) => {
    const floor = i + 1;
    return [floor, 0, JSON.stringify(lineUp(cycle, floor)), rewardsOf(cycle, floor)] as const;
  });

function fight(act: Act<Climb>): Outcome | undefined {
  const { player, own, day } = act;
  const { cycle, floor, doneDay } = climbOf(act);
  if (floor > FLOORS) return undefined;
  const after = () => {
    const enemies = enemyTeam({ creeps: JSON.stringify(lineUp(cycle, floor)) as never });
    challenge(player, { type: BattleType.EBattleTypeExtremeBattle, enemies }, (isWon) => {
      if (!isWon) return undefined;
      Object.assign(own, { cycle, floor: floor + 1, doneDay: floor === FLOORS ? day : doneDay });
      countDeed(player, TaskDeed.ExtremeBattleStage);
      return { clientReward: give(player, rewardsOf(cycle, floor)), star: 3 };
    });
  };
  return { after };
}

const rules = [
  say(
    '每层有一队守卫，打赢就能获得奖励并挑战下一层。挑战次数不限，输了也没有损失。',
    'Each floor has its guards. Win, and its rewards are yours and the next floor opens. Try as often as you like: a lost fight costs nothing.',
  ),
  say(
    `共有${CYCLES}轮，每轮${FLOORS}层。打赢一轮后，第二天开始下一轮，对手更强。`,
    `There are ${CYCLES} rounds of ${FLOORS} floors. Beat one, and the next begins the day after, with stronger opponents.`,
  ),
];

const towers: readonly (readonly [code: ActivityType, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.ExtremeBattle,
    {
      title: say('登高试炼', 'Trial'),
      icon: 'trophy',
      mood: 'dusk',
      stage: 40,
      entrance: Entrance.CYCLE,
      place: 4,
    },
    weekly(5, 12),
  ],
  [
    ActivityType.LanternExtremeBattle,
    {
      title: say('年兽挑战', 'The Nian'),
      icon: 'dragon-face',
      mood: 'night',
      stage: 40,
      entrance: Entrance.COMMON,
      place: 5,
    },
    festival(10, 12),
  ],
];

for (const [code, shows, runs] of towers) {
  activity<unknown, unknown, Climb>({
    code,
    runs,
    rule: floorChallenge as never,
    shows: { ...shows, help: [[shows.title, 1], ...rules.map((rule) => [rule] as const)] },
    // The next cycle may begin before a client has asked for its floors.
    config: (act: Act<Climb>) => {
      const { cycle } = climbOf(act);
      return [0, [cycle, cycle + 1].filter((each) => each <= CYCLES).map((each) => [each, floorsOf(each)])];
    },
    keeps: () => ({ cycle: 1, floor: 1, doneDay: 0 }),
    tell(act) {
      const { cycle, floor } = climbOf(act);
      return { currentId: floor, curCycle: cycle };
    },
    operate: fight,
    enrich: ({ own }) => void Object.assign(own, { floor: 7 }),
  });
}
