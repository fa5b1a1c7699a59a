import { RefreshShopLO } from '#config/table/shops';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { HangUpModule } from '#module/hangup/HangUpModule';
import type { ShopAutoBuyItemData } from '../items/ShopAutoBuyItem';
import type { ShopUIItemData } from '../items/ShopUIItem';
import { ShopModule } from '../ShopModule';

/** Lets the player pick the goods that are bought automatically as soon as the shop has them. */
export class ShopAutoBuyPanel extends BasePanel<{ info: readonly ShopUIItemData[] }> {
  override skinName = 'shop/prefabs/view/shopAutoBuyPanel';
  private readonly ui = this.parts({ list_items: ScrollerListComponent, btn_save: GameButton });
  private type = 0;
  private readonly picked = new Set<number>();

  override initRunData({ info }: { info: readonly ShopUIItemData[] }): void {
    this.type = info[0]?.shopType ?? 0;
    this.picked.clear();
    for (const id of ShopModule.Ins.infoOf(this.type)?.autoBuyInfo?.autoBuyIds ?? []) this.picked.add(id);
    const goods = sizesOfGoods(info).flatMap((sizes, index): ShopAutoBuyItemData[] => {
      const { data, hasWholeLifeCard } = sizes.findLast(isOpen) ?? sizes[0];
      const [reward] = data.reward.entites;
      const [cost] = data.costs.entites;
      if (!reward || !cost) return [];
      const pick = (on: boolean) => {
        for (const size of sizes) on ? this.picked.add(size.data.id) : this.picked.delete(size.data.id);
      };
      // New pack sizes may exist since the player ticked these goods.
      if (sizes.some((size) => this.picked.has(size.data.id))) pick(true);
      // The list may rebuild a row while it scrolls, so rows read their ticks from here.
      const { picked } = this;
      return [
        {
          data,
          hasWholeLifeCard,
          index,
          reward: reward.entity,
          cost: cost.entity,
          get check() {
            return picked.has(data.id);
          },
          btnFunc: (_index, on) => pick(on),
        },
      ];
    });
    this.ui.list_items.setData(goods);
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_save, this.onSave);
  }

  /** Saves the picked goods, and closes the panel after a success. */
  private onSave(): void {
    ShopModule.Ins.setAutoBuyGoods(this.type, [...this.picked], (failure) => failure || this.close());
  }
}

/** Groups the goods of a slot that differ only in the size of the pack. A tick holds for the whole group. */
function sizesOfGoods(info: readonly ShopUIItemData[]): ShopUIItemData[][] {
  const groups = new Map<string, ShopUIItemData[]>();
  for (const goods of info) {
    const { reward, costs } = goods.data;
    const kinds = [reward, costs].map(({ entites: [thing] }) => `${thing?.type}/${thing?.code}`);
    const key = [goods.grid, ...kinds].join();
    groups.set(key, [...(groups.get(key) ?? []), goods]);
  }
  return [...groups.values()];
}

function isOpen({ data }: ShopUIItemData): boolean {
  const stage = HangUpModule.Ins.section;
  const { showUnlock = 0 } = RefreshShopLO.get(data.id) ?? {};
  return !showUnlock || stage > showUnlock;
}
