import { HangUpTurretLO } from '#config/table/hangUp';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand } from '../../ErrorCode';
import { amountsOf, take, times } from '../entities';
import type { Player } from '../Player';
import { own } from './state';

const MOST_AT_ONCE = 1000;

/** The torch that burns, if any. */
export function burning(player: Player): HangUpTurretLO | undefined {
  const { torch } = own(player);
  return torch.endDt > player.world.now ? HangUpTurretLO.get(torch.code) : undefined;
}

/** Another kind takes the place of the one that burns; the same kind burns longer. */
export function light(player: Player, code: number, num: number): SClientCost_GameDef_S2C {
  const row = HangUpTurretLO.get(code);
  demand(row && num >= 1 && num <= MOST_AT_ONCE);
  goOn(player);
  const clientCost = take(player, times(amountsOf(row.cost), num));
  const { now } = player.world;
  const state = own(player);
  const isSame = burning(player)?.id === code;
  const [startDt, from] = isSame ? [state.torch.startDt, state.torch.endDt] : [now, now];
  state.torch = { code, startDt, endDt: from + row.duration * num };
  return clientCost;
}

/** It burns only for somebody who looks on. Answers how many seconds it still has. */
export function rest(player: Player, since = player.world.now): number {
  const state = own(player);
  const { startDt, endDt } = state.torch;
  if (!state.torchRests && endDt > since) state.torchRests = Math.max(since, startDt);
  return Math.max(0, endDt - (state.torchRests || since));
}

export function goOn(player: Player): void {
  const state = own(player);
  const { torch, torchRests } = state;
  if (!torchRests) return;
  const pause = Math.max(0, player.world.now - torchRests);
  state.torch = { ...torch, startDt: torch.startDt + pause, endDt: torch.endDt + pause };
  state.torchRests = 0;
}
