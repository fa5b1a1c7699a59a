import { own as adventureOf } from '#server/game/adventure/state';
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
  const line = await player.find('hangupView/gp_chat/broadcast_msg', PATIENCE);
  // What is closing takes taps a moment longer.
  await player.page.waitForFunction(() => !game.UIMgr?.Ins.isClosing);
  await player.page.mouse.click(line.x + line.width - 16, line.y + 0.8 * line.height);
  await player.find('chatView/send_btn', PATIENCE);
}
