import { BaseItem } from '#component/ui/item/BaseItem';
import type { RuneLO } from '#config/table/gear';
import { COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { EntityType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { attrRows } from '../runeValues';

/** Base of the rows for a rune: its picture and level, its name and its attributes. */
export abstract class RuneRow<T> extends BaseItemRender<T> {
  private readonly shown = this.parts({ cell: BaseItem, runeName: Label, attrList: ListView });

  protected drawRune({ code, name, color, attr }: RuneLO): void {
    const { cell, runeName, attrList } = this.shown;
    cell.isShowNumLabel = false;
    cell.data = { type: EntityType.EEntityTypeRune, code, num: 1 };
    runeName.string = name;
    runeName.node.color = COLOR_2_PAPER_COLOR[color];
    attrList.setData(attrRows(readJson(attr), false));
  }
}
