import { VipUpgradeLO } from '#config/table/shops';

/** The VIP level that a total of VIP experience reaches. */
export function vipLevelOf(exp: number): number {
  const reached = VipUpgradeLO.store.getValues().filter((row) => row.exp <= exp);
  return Math.max(0, ...reached.map(({ level }) => level));
}
