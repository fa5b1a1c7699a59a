import type { BaseItem } from '#component/ui/item/BaseItem';
import { ItemTypeLO } from '#config/table/items';
import { COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import type { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { i18n } from '#runtime/i18n';
import { expKinds } from '../entites/expKinds';

/** Columns that the detail screens read. Each table has only some of them. */
export interface ItemRow {
  readonly type?: number;
  readonly color?: number;
  readonly useType?: number;
  readonly batchType?: number;
  readonly timeLimitType?: number;
  readonly effect?: string;
  readonly sellRewards?: unknown;
}

export const rowOf = (loader: BaseEntityDataLoader): ItemRow => loader.config as ItemRow;

/** Category of the thing, shown below its name. */
export function kindOf(loader: BaseEntityDataLoader): string {
  const { type = 0 } = rowOf(loader);
  switch (loader.type) {
    case EntityType.EEntityTypeItem:
      return ItemTypeLO.get(type)?.desc ?? '';
    case EntityType.EEntityTypeMoney:
      return i18n('货币');
    case EntityType.EEntityTypeExp:
      return i18n('经验');
    case EntityType.EEntityTypeMagical:
      return i18n(type === MagicalType.Exp ? '消耗道具' : '神器');
    case EntityType.EEntityTypeGuildIcon:
      return i18n('旗帜');
    default:
      return '';
  }
}

interface HeadParts {
  readonly base_item: BaseItem;
  readonly lb_name: Label;
  readonly lb_sub_name: Label;
  readonly lb_desc: Label;
}

/** Fills the upper part of a detail panel: cell, name, category and description. */
export function showHead(
  { base_item, lb_name, lb_sub_name, lb_desc }: HeadParts,
  loader: BaseEntityDataLoader,
  color = loader.color,
  kind = kindOf(loader),
): void {
  base_item.isShowNumLabel = false;
  base_item.loader = loader;
  lb_name.string = loader.name;
  lb_name.node.color = COLOR_2_PAPER_COLOR[color];
  showLine(lb_sub_name, kind);
  lb_desc.string = loader.desc;
}

/** Sets the text of a label, and hides it if the text is empty. */
export function showLine(label: Label, words = ''): void {
  label.string = words;
  label.node.active = words !== '';
}

/** Whether the thing has an amount to show. A war order's level hasn't, nor experience that no store keeps. */
export const isCounted = ({ name, type, code }: BaseEntityDataLoader): boolean =>
  name !== i18n('令状等级') && (type !== EntityType.EEntityTypeExp || code in expKinds);
