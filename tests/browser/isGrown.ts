import { companions } from '#rules/growth/companions';
import { own as adventureOf } from '#server/game/adventure/state';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';

/** For `host.join`: far enough to write to others, and so strong that no defeat asks for attention. */
export function isGrown(newcomer: ServerPlayer): void {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  heroesOf(newcomer).heroes = companions().map((code = 0, i) => ({
    ...{ uuid: `${newcomer.id}_${i}`, code, level: 235, section: 23, pos: i + 1 },
  }));
}
