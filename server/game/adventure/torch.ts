import { HangUpTurretLO } from '#config/table/hangUp';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand } from '../../ErrorCode';
import { amountsOf, take, times } from '../entities';
import type { Player } from '../Player';
import { adventureOf } from './state';

const MAX_TORCHES_AT_ONCE = 1000;

/** The table row of the burning torch, if any. */
export function burning(player: Player): HangUpTurretLO | undefined {
  const { torch } = adventureOf(player);
  return torch.endDt > player.world.now ? HangUpTurretLO.get(torch.code) : undefined;
}

/** Lights torches. They extend a burning one of the same kind, and replace one of another kind. */
export function lightTorches(player: Player, code: number, num: number): SClientCost_GameDef_S2C {
  const row = HangUpTurretLO.get(code);
  demand(row && num >= 1 && num <= MAX_TORCHES_AT_ONCE);
  resumeTorch(player);
  const clientCost = take(player, times(amountsOf(row.cost), num));
  const { now } = player.world;
  const state = adventureOf(player);
  const isSame = burning(player)?.id === code;
  const [startDt, from] = isSame ? [state.torch.startDt, state.torch.endDt] : [now, now];
  state.torch = { code, startDt, endDt: from + row.duration * num };
  return clientCost;
}

/** Pauses the torch while the player isn't on its screen. Returns its remaining seconds. */
export function pauseTorch(player: Player, since = player.world.now): number {
  const state = adventureOf(player);
  const { startDt, endDt } = state.torch;
  if (!state.torchRests && endDt > since) state.torchRests = Math.max(since, startDt);
  return Math.max(0, endDt - (state.torchRests || since));
}

/** Continues a paused torch. */
export function resumeTorch(player: Player): void {
  const state = adventureOf(player);
  const { torch, torchRests } = state;
  if (!torchRests) return;
  const pause = player.world.now - torchRests;
  state.torch = { ...torch, startDt: torch.startDt + pause, endDt: torch.endDt + pause };
  state.torchRests = 0;
}
