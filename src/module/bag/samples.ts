import { ItemLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import type { ItemDataLoader } from './ItemDataLoader';
import * as views from './views';

/** The first item of a type. */
function item(kind: ItemType): { itemInfo: ItemDataLoader } {
  const code = ItemLO.store.getValues().find(({ type }) => type === kind)?.id ?? 0;
  const loader = EntityDataLoader.Ins.getDataLoader({ type: EntityType.EEntityTypeItem, code });
  return { itemInfo: loader as ItemDataLoader };
}

export default samples(
  views,
  {
    BagView: () => undefined,
    BagItemUseView: () => item(ItemType.EPropTypeSelectBox),
    BagNonselectableItemUsePanel: () => item(ItemType.EPropTypeChip2),
  },
  { BagView: UILayerType.FullScreen },
);
