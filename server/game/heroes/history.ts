import { HeroHistoryListP_Hero_S2C } from '#proxy/proto/HeroProto';
import type { Player } from '../Player';
import { heroesOf } from './state';

/** Notes a form that the player has won while the game is on. His handbook learns of it at once. */
export function remember(player: Player, code: number): void {
  const { history } = heroesOf(player);
  if (history.includes(code)) return;
  history.push(code);
  player.push(new HeroHistoryListP_Hero_S2C(), { historyList: [{ code }] } as never);
}
