import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { Pair } from '#config/column/columns';
import { HeroLO, HeroUpstarCostsLO } from '#config/table/heroes';
import { BTN_COLOR, COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { SubView } from '#framework/view/base/SubView';
import { ListView } from '#framework/view/list/ListView';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { HeroEquipUtils } from '#module/heroEquip/HeroEquipUtils';
import { PlayerModule } from '#module/player/PlayerModule';
import { AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { heroAttributes } from '#rules/growth/heroAttributes';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { HeroUtils } from '../HeroUtils';
import type { HeroUpStarAttr } from '../items/HeroUpStarAttrItem';

type Hero = Hero_GameDef_S2C;

/** One per cent, in the ten-thousandths in which rates are stored. */
const PERCENT = 100;
const MISSING_COLOR = '#e04a4a';
const TEXT_COLOR = '#5a3b23';
/** Positions in a row with a next value; without one, the row is centred. */
const USUAL_PLACES = { curValueNodePosX: 75, curIconNodePosX: -230, curNameNodePosX: -200 };
const MIDDLE_PLACES = { curValueNodePosX: 150, curIconNodePosX: -85, curNameNodePosX: -55 };

/** Part of the star page that shows the next star, its price and its gains; after the last star, the spare chips. */
export class StarMode extends SubView {
  /** Number of the hero's spare chips, once it has all stars. */
  leftChips = 0;
  private readonly ui = this.parts({
    oldForm: Node,
    oldHeroItem: BaseItem,
    newHeroItem: BaseItem,
    starDiffArrow: Node,
    maxStarTxt: Label,
    attrList: ListView,
    price: Node,
    costItem: BaseItem,
    costItemName: Label,
    costItemBar: commonProgressBar,
    upStarBtn: ColorCostBtnComponent,
    fullStar: Node,
    fullStarCostItem: BaseItem,
    fullStarItemName: Label,
    fullStarItemNum: Label,
    btnEx: CommonButtonComponent,
  });
  private formX = 0;

  override init(node: Node): void {
    super.init(node);
    const { oldForm, oldHeroItem, newHeroItem, costItem, fullStarCostItem } = this.ui;
    this.formX = oldForm.x;
    for (const cell of [oldHeroItem, newHeroItem, costItem, fullStarCostItem]) cell.isShowNumLabel = false;
  }

  draw(hero: Hero): void {
    const { ui } = this;
    const { code } = hero;
    const row = HeroUpstarCostsLO.get(code);
    const isFull = HeroUtils.isHeroMaxStar(code);
    const type = EntityType.EEntityTypeHero;
    ui.oldHeroItem.data = { type, code };
    ui.oldForm.x = isFull ? 0 : this.formX;
    ui.newHeroItem.node.active = !isFull;
    if (row?.nextCode) ui.newHeroItem.data = { type, code: row.nextCode };
    ui.starDiffArrow.active = !isFull;
    ui.price.active = !isFull;
    ui.upStarBtn.node.active = !isFull;
    ui.attrList.setData(attributesOf(hero));
    if (isFull) this.drawFull(code);
    else this.drawPrice(code);
    ui.fullStar.active = isFull && isRedOrBetter(code);
    ui.maxStarTxt.node.active = isFull && !isRedOrBetter(code);
  }

  private drawPrice(code: number): void {
    const { costItem, costItemName, costItemBar } = this.ui;
    const [price] = HeroUtils.getHeroUpStarCost(code);
    if (!price) return;
    const loader = EntityDataLoader.Ins.getDataLoader(price);
    const [type, item, num] = price;
    const isNew = costItem.data?.code !== item || costItemBar.maxValue !== num;
    costItem.data = { type, code: item };
    costItemName.string = loader?.name ?? '';
    costItemName.node.color = COLOR_2_PAPER_COLOR[loader?.color ?? 0];
    if (isNew) costItemBar.init(loader?.hasNum ?? 0, num);
    else costItemBar.curValue = loader?.hasNum ?? 0;
    this.drawButton(code);
  }

  /** Sets the button's text and price, and its colour by whether the star can be bought now. */
  private drawButton(code: number): void {
    const { upStarBtn } = this.ui;
    const costs = HeroUtils.getHeroUpStarCost(code);
    const needed = HeroUtils.getHeroUpStarNeedPlayerLevel(code);
    const isOpen = (PlayerModule.Ins.playerInfo?.level ?? 0) >= needed;
    upStarBtn.string = isOpen ? i18n('升 星') : i18n`玩家${needed}级可升星`;
    const isReady = isOpen && EntityDataLoader.Ins.checkEnough(costs);
    upStarBtn.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    upStarBtn.costs = costs;
  }

  private drawFull(code: number): void {
    const { fullStarCostItem, fullStarItemName, fullStarItemNum, btnEx } = this.ui;
    const [chip] = readJson(HeroLO.get(code)?.chipRewards) ?? [];
    if (!chip) return;
    const [type, chipCode] = chip;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, chipCode);
    this.leftChips = loader?.hasNum ?? 0;
    fullStarCostItem.data = { type, code: chipCode };
    fullStarItemName.string = loader?.name ?? '';
    fullStarItemName.node.color = COLOR_2_PAPER_COLOR[loader?.color ?? 0];
    fullStarItemNum.string = String(this.leftChips);
    fullStarItemNum.node.color = this.leftChips ? TEXT_COLOR : MISSING_COLOR;
    btnEx.color = this.leftChips ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }
}

const isRedOrBetter = (code: number) => (HeroLO.get(code)?.color ?? 0) >= ColorType.EColorTypeRed;

/** Rows with each attribute now and after the next star, if there is one. */
function attributesOf({
  uuid,
  code,
  level,
  sectionLevel: section,
  awakeLevel,
  attr,
}: Hero): HeroUpStarAttr[] {
  const row = HeroUpstarCostsLO.get(code);
  const next = HeroUpstarCostsLO.get(row?.nextCode ?? 0);
  const bonuses = readJson<readonly Pair[]>((next ?? row)?.upAttr);
  // Stars don't multiply the attributes that come from equipment.
  const gear = HeroEquipUtils.getAttributes(uuid);
  const [now, then] = [code, next?.code ?? code].map((form) =>
    heroAttributes({ code: form, level, section, awakening: awakeLevel }, gear),
  );
  return bonuses.map(([upAttrType]) => {
    const type = upAttrType % AttrForm.Bonus;
    const curValue = attr.getValue(type) ?? 0;
    const factor = now[type] ? then[type] / now[type] : 1;
    return {
      type,
      curValue,
      nextValue: Math.floor(curValue * factor),
      upValuePrefix: 'x',
      upAttrType,
      upValue: Math.round(factor * 100) * PERCENT,
      showUpGroup: next !== undefined,
      ...(next ? USUAL_PLACES : MIDDLE_PLACES),
    };
  });
}
