import { ItemLO } from '#config/table/items';
import { ShopLO } from '#config/table/shops';
import type { Vec4 } from '#engine/math/geometry';
import { RegisterEntityLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType, type EntityRecord } from '#framework/service/entity/EntityTypes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { StackDataLoader } from '#module/common/entites/loader/StackDataLoader';
import { ItemDetailView, ItemSimpleDetailView, ItemSimpleDetailView_Box } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { BagModule } from './BagModule';
import type { ItemVo } from './ItemVo';

/** Goods that a shop sells now. */
interface OnSale {
  readonly id: number;
  readonly grid: number;
}

/** An item's effect: the contents of a box, or what pieces are combined into and how many that takes. */
type Effect = readonly (readonly number[])[] & {
  readonly compoundNum?: number;
  readonly pool?: readonly (readonly number[])[];
};

@RegisterEntityLoader(EntityType.EEntityTypeItem)
export class ItemDataLoader extends StackDataLoader {
  /** Set by the store of shops: loads a shop's goods and passes them to `done`. */
  static askShop: (shopType: number, done: (goods: Iterable<OnSale>) => void) => void = () => {};

  /** Whether these are a hero's pieces, given in place of a hero whom the player already had. */
  isChange = false;
  /** The entry in the bag, if the entity has a uuid. */
  private piece: ItemVo | undefined;
  private effect: Effect | undefined;

  override init(entity: EntityRecord): void {
    super.init(entity);
    this.piece = this.uuid ? BagModule.Ins.getItem(String(this.uuid)) : undefined;
    this.effect = undefined;
  }

  get config(): ItemLO {
    const row = ItemLO.get(this.code);
    if (!row) throw new Error(`道具配置不存在 code: ${this.code}`);
    return row;
  }

  get hasNum(): number {
    return BagModule.Ins.getItemNumByID(this.code);
  }

  /** Server time in seconds; 0: never. */
  get expiredDt(): number {
    return this.piece?.expiredDt ?? 0;
  }

  get effectData(): Effect {
    this.effect ??= readJson<Effect | undefined>(this.config.effect) || ({} as Effect);
    return this.effect;
  }

  override showDetails(action = EntityActionType.Detial_User, posInfo?: Vec4): void {
    const { type, useType } = this.config;
    const isChoice = type === ItemType.EPropTypeSelectBox && useType === UseType.Direct;
    if (action === EntityActionType.Detial_User) {
      UIMgr.Ins.open(ItemDetailView, UILayerType.View, { data: this });
    } else {
      const view = isChoice ? ItemSimpleDetailView_Box : ItemSimpleDetailView;
      UIMgr.Ins.open(view, UILayerType.View, { data: this, posInfo });
    }
  }

  override canUsedTips(): string {
    const { allow, ext } = UnlockMgr.Ins.checkPass(this.config.moduleId);
    return allow ? '' : (ext.tips ?? '').replace(i18n('解锁'), i18n('可使用'));
  }

  /** Opens the dialog that buys the missing number of this item, if a shop sells it. */
  override showBuyView(add10 = false): void {
    const { goodsId } = this.config;
    const shopConfig = goodsId ? ShopLO.get(goodsId) : undefined;
    if (!shopConfig) return;
    const { type, costs } = shopConfig;
    const screen = currentScreen();
    ItemDataLoader.askShop(type, (goods) => {
      // After a reconnect the answer comes late, and the player may have gone elsewhere, such as into a battle.
      if (currentScreen() !== screen) return;
      for (const { id, grid } of goods) {
        if (id !== goodsId) continue;
        const buyNum = Math.max(1, this.num - this.hasNum);
        const data = { shopConfig, type, buyNum, costs: costs.entites, id, grid, add10 };
        UIMgr.Ins.open('ShopBuyNumView', UILayerType.View, data);
        return;
      }
    });
  }
}

/** Names the screen where the player is, without the panels above it. */
function currentScreen(): string {
  const { mainScreen, covers } = UIMgr.Ins.place;
  return `${mainScreen} ${covers[0]?.name}`;
}
