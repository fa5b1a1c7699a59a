import type { ShopUIItemData } from './items/ShopUIItem';
import { type Purchase, ShopModule } from './ShopModule';

/** One of each good that the player has picked, from the first slot on, as long as the money lasts. */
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
