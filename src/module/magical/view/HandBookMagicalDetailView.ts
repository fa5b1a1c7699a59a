import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { Pair } from '#config/column/columns';
import { MagicalPositionAttrLO } from '#config/table/magicals';
import { COLOR_CONFIG } from '#core/constant/display';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { levelGifts, MIN_STAR_COLOR } from '#rules/growth/magicals';
import { sumPairs } from '#rules/growth/sumPairs';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { drawHead, magicalLoader } from '../items/magicalHead';
import { MagicalUtil } from '../MagicalUtil';
import { HandBookMagicAttrDetailView } from '../views';

export interface HandBookMagicalData {
  magicalCode: number;
  /** Shows the values of a new artifact instead of the highest ones. */
  showInitValue?: boolean;
}

const rowsOf = (pairs: Iterable<Pair>): HeroAttrItemData[] =>
  [...pairs].map(([type, value]) => ({ type, value, valuePrefix: '+', toFixed: 2 }));

/** Possible values of a kind of magic artifact, whether the player has one or not. */
export class HandBookMagicalDetailView extends BasePanel<HandBookMagicalData> {
  override skinName = 'handBook/prefabs/view/handBookMagicDetailView';
  private readonly ui = this.parts({
    magicalItem: BaseItem,
    magicalName: Label,
    magicalQuality: Label,
    magicalDesc: Label,
    attrName_random: Label,
    basicAttrList: ListView,
    upStarAttrGroup: Node,
    upStarAttrList: ListView,
    freeBtn: GameButton,
  });
  private code = 0;

  override updateView(data?: HandBookMagicalData): void {
    if (!data) return;
    const { magicalCode: code, showInitValue: isNew = false } = data;
    const { ui } = this;
    const loader = magicalLoader(code);
    const color = loader?.config.color ?? 0;
    this.code = code;
    ui.magicalItem.isShowNumLabel = false;
    drawHead(ui, loader);
    const [least, most] = MagicalUtil.getMagicalRandomAttrNum(code);
    const range = most > least ? i18n('~') + most : '';
    ui.attrName_random.string = i18n`${i18n(COLOR_CONFIG[color]?.name ?? '')}品质神器随机获取${least}${range}条随机属性`;
    const level = isNew ? 1 : MagicalUtil.getMagicalMaxLevel(code);
    ui.basicAttrList.setData(rowsOf(levelGifts(code, level)));
    ui.upStarAttrGroup.active = !isNew && color >= MIN_STAR_COLOR;
    ui.upStarAttrList.setData(rowsOf(bestStars()));
  }

  override addEvents(): void {
    this.onTap(this.ui.freeBtn, () => {
      const data = { magicalCode: this.code };
      UIMgr.Ins.open(HandBookMagicAttrDetailView, UILayerType.View, data);
    });
  }
}

/** Attributes that all places of an artifact give together with all stars. */
function bestStars(): Map<number, number> {
  const top = MagicalUtil.getMagicalMaxStar();
  const rows = [...MagicalPositionAttrLO.store].filter(({ level }) => level === top);
  return sumPairs(rows.flatMap(({ attr }) => readJson(attr).slice(0, 1)));
}
