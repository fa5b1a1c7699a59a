import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { SkillBaseLO } from '#config/table/skills';
import { COLOR_2_PAPER_COLOR } from '#core/constant/display';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { i18n } from '#framework/runtime/i18n';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type MagicalGift, SKILL_ICON } from '../gifts';
import { magicalLoader } from './magicalHead';

/** As many lines as the row has room for. */
const LINES = 3;

const attribute = ({ skillId, ...gift }: MagicalGift): HeroAttrItemData =>
  skillId
    ? { directNameTxt: i18n`技能：${SkillBaseLO.get(skillId)?.name ?? ''}`, directIconSource: SKILL_ICON }
    : { ...gift, toFixed: 2 };

/** What every row of artifacts shows: its cell, its name, and what it gives. */
export abstract class MagicalRow<T> extends BaseItemRender<T> {
  protected readonly ui = this.parts({
    cell: BaseItem,
    itemName: Label,
    attrList: ListView,
    descTxt: Label,
    selectBtn: CommonButtonComponent,
  });

  protected drawMagical(record: Magical_GameDef_S2C, gifts: readonly MagicalGift[]): void {
    const { cell, itemName, attrList, descTxt } = this.ui;
    const loader = magicalLoader(record.code, record);
    cell.loader = loader;
    itemName.string = loader?.name ?? '';
    itemName.node.color = COLOR_2_PAPER_COLOR[loader?.color ?? 0];
    attrList.replaceAll(gifts.slice(0, LINES).map(attribute));
    descTxt.node.active = !gifts.length;
    descTxt.string = loader?.config.desc ?? '';
  }
}
