import { VipLO } from '#config/table/shops';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { readJson } from '#runtime/readJson';
import type { Amount } from './entities';
import { heroesChanged } from './heroes/strength';
import { addToHeroes, type Owner } from './heroRules';
import type { Player } from './Player';
import { changePrivileges, grants } from './privileges';
import { vipOf } from './vipOf';

/** What a VIP level brings by itself: more gold and stronger heroes. The rest is asked for where it counts. */
const rowOf = (owner: Owner): VipLO | undefined => VipLO.get(vipOf(owner));

const WHOLE = 1000;
const thousandths = (player: Player) => rowOf(player)?.goldEarnRatio ?? 0;

grants.push((player) => [{ coins: thousandths(player) }]);

addToHeroes((owner) => {
  const { attr1, attr2 } = rowOf(owner) ?? {};
  return [attr1, attr2].flatMap((column) => {
    const pairs = readJson(column);
    return Array.isArray(pairs) ? pairs : [];
  });
});

/** The adventure's rewards with the gold that the level adds. */
export const withMoreGold = (player: Player, rewards: readonly Amount[]): Amount[] =>
  rewards.map(([type, code, num]) => {
    const isGold = type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeGold;
    return [type, code, isGold ? Math.floor((num * (WHOLE + thousandths(player))) / WHOLE) : num];
  });

/** Gives VIP experience: a new level counts from now on, not for what has been earned before. */
export function raiseVip(player: Player, exp: number, give: () => void): void {
  if (vipLevelOf(exp) === vipOf(player)) {
    give();
    return;
  }
  changePrivileges(player, give);
  heroesChanged(player);
}
