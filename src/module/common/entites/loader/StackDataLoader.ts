import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { BaseItemType } from '#core/constant/ClientEnum';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { ItemDetailView } from '../../views';
import { addName, cellOf } from './cellOf';
import { RowDataLoader } from './RowDataLoader';

/** Tells the player that a thing is lacking. */
export const showLack = ({ name }: BaseEntityDataLoader): void => PopMgr.Ins.show(i18n`${name}不足`);

/** Display data of things that are only counted: money, experience, items. */
export abstract class StackDataLoader extends RowDataLoader {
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
