import { HeroInfoP_Hero_S2C } from '#proxy/proto/HeroProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import type { Player } from '../Player';
import { setDeed } from '../tasks/deeds';
import { heroInfo, powerOf } from './hero';
import { heroesOf, mainTeamOf } from './state';

/** Total power of the main team's heroes. */
export const teamStrength = (player: Player): number =>
  powerOf(mainTeamOf(player).map((hero) => heroInfo(player, hero)));

/** Updates the player's power from the main team. */
export function updateStrength(player: Player): void {
  const { role } = player;
  const before = role.fightCap;
  role.fightCap = teamStrength(player);
  // A listener to this deed sends the new value to the client.
  if (role.fightCap !== before) setDeed(player, TaskDeed.FightCap, role.fightCap);
}

/** Sends heroes whose attributes have changed, by default all, and updates the power. To be called after the change. */
export function heroesChanged(player: Player, uuids?: readonly string[]): void {
  const { heroes } = heroesOf(player);
  const touched = uuids ? heroes.filter(({ uuid }) => uuids.includes(uuid)) : heroes;
  if (touched.length) {
    player.push(new HeroInfoP_Hero_S2C(), {
      heroList: touched.map((hero) => heroInfo(player, hero)),
    });
  }
  updateStrength(player);
}
