import { HeroHistoryListP_Hero_S2C } from '#proxy/proto/HeroProto';
import type { Player } from '../Player';
import { heroesOf } from './state';

/** Adds a hero's form to the player's history, and notifies the client's handbook. */
export function remember(player: Player, code: number): void {
  const { history } = heroesOf(player);
  if (history.includes(code)) return;
  history.push(code);
  player.push(new HeroHistoryListP_Hero_S2C(), { historyList: [{ code }] });
}
