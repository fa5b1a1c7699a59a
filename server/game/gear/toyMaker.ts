import { ToyMakerEntryLO, ToyMakerGradeLO, ToyMakerPoolLO } from '#config/table/gear';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { pickWeighted } from '#rules/draw/pick';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { type Amount, asRecords, give, take } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { countDeed } from '../tasks/deeds';
import { TOY } from './toys';

const own = part('ToyMaker', () => ({
  /** Number of toys made. */
  grade: 0,
  /** Grades whose reward was claimed. */
  gradeTargeted: [] as number[],
}));

export const makerInfo = (player: Player) => ({ info: own(player) });

/** Draws a toy by the weights in the table. */
function draw(player: Player): Amount {
  const pool = ToyMakerPoolLO.store.getValues();
  return [TOY, pickWeighted(pool, ({ weight }) => weight, player.world.random()).code, 1];
}

export function makeToys(player: Player, entryCode: number) {
  const entry = ToyMakerEntryLO.get(entryCode);
  demand(entry);
  const clientCost = take(player, readJson(entry.costs));
  const made = Array.from({ length: entry.times }, () => draw(player));
  own(player).grade += entry.times;
  countDeed(player, TaskDeed.ToyMakerEntryTimes, entry.times);
  return { clientCost, clientReward: give(player, made), rewardShow: asRecords(made), info: own(player) };
}

export function claimGrade(player: Player, wanted: number) {
  const { grade, gradeTargeted } = own(player);
  const row = ToyMakerGradeLO.get(wanted);
  demand(row && grade >= wanted && !gradeTargeted.includes(wanted));
  gradeTargeted.push(wanted);
  return { clientReward: give(player, readJson(row.rewards)), info: own(player) };
}
