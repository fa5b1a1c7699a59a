import type { ShopUIItemData } from './items/ShopUIItem';
import { type Purchase, ShopModule } from './ShopModule';

/** One unit of each picked good, in the order of the slots, as long as the player can pay. */
export function chooseGoods(goods: readonly ShopUIItemData[], picked: readonly number[]): Purchase[] {
  const budget = new Map<number, number>();
  return goods.flatMap(({ data, grid, buyNum }): Purchase[] => {
    const [cost] = data.costs.entites;
    if (!cost || !picked.includes(data.id)) return [];
    const owned = budget.get(cost.code) ?? cost.hasNum;
    const left =
      ShopModule.Ins.getMaxNum(data.id) - (buyNum ?? ShopModule.Ins.getPurchasedNum(data.id, grid));
    if (owned < cost.num || left <= 0) return [];
    budget.set(cost.code, owned - cost.num);
    return [{ id: data.id, num: 1, grid }];
  });
}
