import { HangUpLO } from '#config/table/hangUp';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import { setDeed } from '../tasks/deeds';
import { updatePot } from './pot';

/** Moves the team to a stage and round, for testing, as if it had just passed the stage before. */
export function jumpTo(player: Player, section: number, round: number): void {
  demand(round >= 1 && round <= (HangUpLO.get(section)?.round?.length ?? 0));
  // The time until now is paid at the old stage's rate.
  const state = updatePot(player);
  const record = section - 1;
  const claimed = Math.min(state.claimed, record);
  Object.assign(state, { section, round, record, claimed, paidRounds: round - 1, offered: [], lives: {} });
  setDeed(player, TaskDeed.HangUpSystemSection, record);
}
