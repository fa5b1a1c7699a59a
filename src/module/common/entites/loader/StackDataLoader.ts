import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { BaseItemType } from '#core/constant/ClientEnum';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { i18n } from '#framework/runtime/i18n';
import { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ItemDetailView } from '../../views';
import { addName, cellOf } from './cellOf';

/** Tells that something is lacking. */
export function showLack({ name }: BaseEntityDataLoader): void {
  PopMgr.Ins.show(i18n`${name}不足`);
}

/** What a table tells of a thing that is only counted. */
interface StackRow {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  readonly color: number;
}

/** Speaks for things that are only counted: money, experience, items. */
export abstract class StackDataLoader extends BaseEntityDataLoader {
  abstract override get config(): StackRow;

  get name(): string {
    return this.config.name;
  }

  get desc(): string {
    return this.config.desc;
  }

  get icon(): string {
    return this.config.icon && ResPathUtils.getShuzhiPath(this.config.icon);
  }

  get color(): number {
    return this.config.color;
  }

  override showGetWay(way?: EntityGetWayType): void {
    if (way === EntityGetWayType.Panel) {
      UIMgr.Ins.open(ItemDetailView, UILayerType.View, { data: this, showAccess: true });
    } else showLack(this);
  }

  getItemRenderData(itemType: number): BaseItemRenderData {
    const data = cellOf(this, itemType);
    data.num = this.num;
    if (itemType === BaseItemType.Plus) addName(data, this);
    return data;
  }
}
