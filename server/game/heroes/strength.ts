import { HeroInfoP_Hero_S2C } from '#proxy/proto/HeroProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { setDeed } from '../deeds';
import { heroInfo } from '../heroRules';
import type { Player } from '../Player';
import { heroesOf } from './state';

/** What the heroes of the main team are worth together. */
export function teamStrength(player: Player): number {
  const team = heroesOf(player).heroes.filter(({ pos }) => pos > 0);
  return team.reduce((sum, hero) => sum + Number(heroInfo(player, hero).fightCap), 0);
}

/** Adds up anew what the team is worth. */
export function updateStrength(player: Player): void {
  const { role } = player;
  const before = role.fightCap;
  role.fightCap = teamStrength(player);
  // Whoever hears of it tells the client.
  if (role.fightCap !== before) setDeed(player, TaskDeed.FightCap, role.fightCap);
}

/** Tells the client of heroes whose gear or the like has changed: by default of all. Call it after the change. */
export function heroesChanged(player: Player, uuids?: readonly string[]): void {
  const { heroes } = heroesOf(player);
  const touched = uuids ? heroes.filter(({ uuid }) => uuids.includes(uuid)) : heroes;
  if (touched.length) {
    player.push(new HeroInfoP_Hero_S2C(), {
      heroList: touched.map((hero) => heroInfo(player, hero)),
    } as never);
  }
  updateStrength(player);
}
