import { VipLO } from '#config/table/shops';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { readJson } from '#runtime/readJson';
import type { Amount } from '../entities';
import { addToHeroes } from '../heroes/hero';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import type { Owner } from '../part';
import { changePrivileges, grants } from '../player/privileges';
import { vipOf } from './vipOf';

/** The table row of a player's VIP level. Its gold and attributes are applied here, other bonuses by their features. */
const rowOf = (owner: Owner): VipLO | undefined => VipLO.get(vipOf(owner));

/** Additional gold, in thousandths. */
const goldBonus = (player: Player) => rowOf(player)?.goldEarnRatio ?? 0;

grants.push((player) => [{ coins: goldBonus(player) }]);

addToHeroes((owner) => {
  const { attr1, attr2 } = rowOf(owner) ?? {};
  return [attr1, attr2].flatMap((column) => {
    const pairs = readJson(column);
    return Array.isArray(pairs) ? pairs : [];
  });
});

/** Adds the VIP level's gold bonus to rewards of the adventure. */
export const withMoreGold = (player: Player, rewards: readonly Amount[]): Amount[] =>
  rewards.map(([type, code, num]) => {
    const isGold = type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeGold;
    return [type, code, isGold ? Math.floor((num * (1000 + goldBonus(player))) / 1000) : num];
  });

/** Gives VIP experience; `exp` is the new total. Before a new level, earnings are settled by the old one. */
export function raiseVip(player: Player, exp: number, give: () => void): void {
  if (vipLevelOf(exp) === vipOf(player)) {
    give();
    return;
  }
  changePrivileges(player, give);
  heroesChanged(player);
}
