import { adventureOf } from '#server/game/adventure/state';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { PATIENCE } from './GameHost';
import type { Player } from './Player';

/** For `host.join`: far enough to write to others, and strong enough that nobody gives advice over the chat's line. */
export function isGrown(newcomer: ServerPlayer): void {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 200, section: 20 });
}

/** By the line on the home screen, beside its links. */
export async function openChat(player: Player): Promise<void> {
  const line = 'hangupView/gp_chat/broadcast_msg';
  await player.tapIn(line, ({ x, y, width, height }) => [x + width - 16, y + 0.8 * height], PATIENCE);
  await player.find('chatView/send_btn', PATIENCE);
}
