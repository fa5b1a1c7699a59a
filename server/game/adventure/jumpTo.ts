import { HangUpLO } from '#config/table/hangUp';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { demand } from '../../ErrorCode';
import { setDeed } from '../deeds';
import type { Player } from '../Player';
import { count } from './pot';

/** Puts the team to where it hasn't come by itself, as if it had just passed the stage before. */
export function jumpTo(player: Player, section: number, round: number): void {
  demand(round >= 1 && round <= (HangUpLO.get(section)?.round?.length ?? 0));
  // Until now the pot has filled at the pace of the old stage.
  const state = count(player);
  const record = section - 1;
  const claimed = Math.min(state.claimed, record);
  Object.assign(state, { section, round, record, claimed, paidRounds: round - 1, offered: [], lives: {} });
  setDeed(player, TaskDeed.HangUpSystemSection, record);
}
