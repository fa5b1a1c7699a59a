import { adventureOf } from '#server/game/adventure/state';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** For `host.join`: unlocks the chat. Strong heroes keep the advice after defeats away, which would move its line. */
export function withProgress(newcomer: ServerPlayer): void {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 200, section: 20 });
}

/** Opens the chat by a tap on its line on the home screen, beside the links in it. */
export async function openChat(player: Player): Promise<void> {
  const line = 'hangupView/gp_chat/broadcast_msg';
  await player.tapIn(line, ({ x, y, width, height }) => [x + width - 16, y + 0.8 * height], TIMEOUT);
  await player.find('chatView/send_btn', TIMEOUT);
}
