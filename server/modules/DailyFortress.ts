import { constNumber } from '#config/constants';
import { DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import * as DailyFortressProto from '#proxy/proto/DailyFortressProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { readJson } from '#runtime/readJson';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { itemUses } from '../game/bag/itemUses';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import { weekdayOf } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, amountsOf, give, times as timesOf } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { privilegesOf, privilegeWatchers } from '../game/player/privileges';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';

/** Item that gives one try. */
const TRY_TICKET = 30000125;
/** Chances in the table are in ten-thousandths. */
const CHANCE_UNIT = 10_000;
/** Number of stages in each chapter that players who start with everything have passed. */
const RICH_STAGES = 6;

const own = part('DailyFortress', () => ({ passed: [] as number[] }));

const dreams = new DailyTries(
  'DailyFortress',
  (player) => constNumber('DailyFortressDailyInitTimes') + privilegesOf(player).dreams,
);

const infoOf = (player: Player) => ({
  hBuyTimes: dreams.of(player).more,
  cTimes: dreams.left(player),
  stageL: own(player).passed,
});

function tell(player: Player): void {
  player.push(new DailyFortressProto.DailyFortressInfoP_DailyFortress_S2C(), infoOf(player));
}
privilegeWatchers.push((player) => () => tell(player));

function addTries(player: Player, num: number): void {
  dreams.add(player, num);
  tell(player);
}
itemUses[TRY_TICKET] = (player, num) => {
  addTries(player, num);
  return undefined;
};
command('addDailyFortressTimes', (player, extra) => addTries(player, extra.num('num', 1)));

/** A stage of a chapter that is open today, and the code of the stage before it. */
function stageOf({ world }: Player, chapterCode: number, stageCode: number) {
  const chapter = DailyFortressChapterLO.get(chapterCode);
  const ladder = [...(chapter?.stageL ?? [])];
  const stage = DailyFortressStageLO.get(stageCode);
  demand(stage && ladder.includes(stageCode) && chapter?.weekNumL?.contains(weekdayOf(world.now)));
  return { stage, before: ladder[ladder.indexOf(stageCode) - 1] };
}

enrich('DailyFortress', (player) => {
  const state = own(player);
  if (state.passed.length) return;
  state.passed = DailyFortressChapterLO.store
    .getValues()
    .flatMap(({ stageL }) => [...(stageL ?? [])].slice(0, RICH_STAGES));
});

export default handlers(DailyFortressProto, {
  GetDailyFortressInfo: infoOf,

  Challenge(player, { chapterCode, stageCode }) {
    const { stage, before } = stageOf(player, chapterCode, stageCode);
    const state = own(player);
    demand(!state.passed.includes(stageCode) && (!before || state.passed.includes(before)));
    demand(adventureOf(player).record >= stage.hangUpSystemId && dreams.left(player) > 0);
    const rewards = readJson(stage.firstReward)
      .filter(([[, , , chance]]) => player.world.random() * CHANCE_UNIT < chance)
      .map(([[type, code, num]]): Amount => [type, code, num]);
    challenge(
      player,
      {
        type: BattleType.EBattleTypeDailyFortress,
        feature: Feature.DailyFortress,
        enemies: enemyTeam(stage),
      },
      (isWon) => {
        dreams.use(player);
        countDeed(player, TaskDeed.DailyFortressChallengeNum);
        if (!isWon) return undefined;
        state.passed.push(stageCode);
        return { clientReward: give(player, rewards), star: 3 };
      },
    );
    return infoOf(player);
  },

  Sweep(player, { chapterCode, stageCode, times }) {
    const { stage } = stageOf(player, chapterCode, stageCode);
    demand(own(player).passed.includes(stageCode) && times >= 1 && times <= dreams.left(player));
    dreams.use(player, times);
    countDeed(player, TaskDeed.DailyFortressChallengeNum, times);
    const clientReward = give(player, timesOf(amountsOf(stage.commonReward), times));
    return { ...infoOf(player), clientReward };
  },
});
