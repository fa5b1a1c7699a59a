import { SummonerTitleLO } from '#config/table/player';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { take } from '../entities';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { heroesChanged } from './strength';

const own = part('SummonerTitle', () => ({
  titles: [] as number[],
  /** Id of the worn title; 0 for none. */
  worn: 0,
}));

export const titlesOf = (owner: Owner): readonly number[] => own(owner).titles;

/** The message about a player's titles. Time 0 means that they don't expire. */
export function titleInfo(player: Player) {
  const { titles, worn } = own(player);
  return { titleList: titles.map((id) => ({ id, time: 0 })), worn };
}

export function grantTitle(player: Player, id: number): void {
  own(player).titles.push(id);
  heroesChanged(player);
}

export function activateTitle(player: Player, id: number) {
  const row = SummonerTitleLO.get(id);
  demand(row && !own(player).titles.includes(id));
  const clientCost = take(player, readJson(row.costs));
  grantTitle(player, id);
  return { ...titleInfo(player), clientCost };
}

export function putOnTitle(player: Player, id: number) {
  demand(own(player).titles.includes(id));
  own(player).worn = id;
  return titleInfo(player);
}
