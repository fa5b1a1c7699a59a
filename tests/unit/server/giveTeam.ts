import { companions } from '#rules/growth/companions';
import { heroesOf } from '#server/game/heroes/state';
import type { Player } from '#server/game/Player';

/** Gives a player the starting heroes as the team, all at one level. */
export function giveTeam(player: Player, level: number): void {
  heroesOf(player).heroes = companions().map((code = 0, i) => ({
    uuid: `${player.id}_${i}`,
    code,
    level,
    section: Math.floor(level / 10),
    pos: i + 1,
  }));
}
