import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { BaseItemType, BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { NodeUtils } from '#framework/view/NodeUtils';
import { MathLabel } from '#framework/view/text/MathLabel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { drawStep } from '#module/hero/items/growthButton';
import { i18n } from '#runtime/i18n';
import { equipLoader } from '../EquipDataLoader';
import { equipAttributes, raiseEquip, stepOfEquip, strengthenWords } from '../equipStep';
import { HeroEquipUtils } from '../HeroEquipUtils';
import {
  type EquipSlot,
  type GearSlot,
  type MagicalSlot,
  HeroEquipMainViewEquipItemStyle as Style,
  type ToySlot,
  wornKinds,
} from './slots';

/** Colours of the picture's background and of the name, by quality. */
const QUALITY_COLORS: Partial<Record<number, readonly [background: string, name: string]>> = {
  2: ['#9a9e5d', '#e7ec74'],
  3: ['#6a74bc', '#84cbe9'],
  4: ['#86548f', '#f788f0'],
  5: ['#ea6345', '#f47a5e'],
  6: ['#e6535a', '#ff6f77'],
  7: ['#FFC24D', '#fff498'],
};
const DEFAULT_COLORS = ['#828282', '#ffffff'] as const;

const pieceIn = (slot: ToySlot | MagicalSlot) =>
  slot.type === Style.Toy ? slot.artifactInfo : slot.magicalInfo;

/** A gear slot of the chosen hero, with the button that upgrades, takes off or chooses a piece. */
export class HeroEquipMainViewEquipItem extends BaseItemRender<GearSlot> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    emptyImg: GameSprite,
    itemIcon: GameSprite,
    startNode: HeroStarComponent,
    operateBtn: ColorCostBtnComponent,
    itemLevel: MathLabel,
    attrList: ListView,
    emptyTips: Label,
    nameBack: Node,
    equipName: Label,
    redImg1: Node,
    redImg2: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.operateBtn, this.onOperate);
    const body = this.getComponent(GameButton);
    if (body) this.onTap(body, this.onBody);
  }

  override dataChanged(): void {
    const slot = this.data;
    const { ui } = this;
    const isWorn = slot.type === Style.Equip || pieceIn(slot) !== undefined;
    ui.itemIcon.node.active = isWorn;
    ui.nameBack.active = isWorn;
    ui.emptyImg.node.active = !isWorn;
    ui.emptyTips.node.active = !isWorn;
    ui.attrList.node.active = slot.type === Style.Equip;
    ui.startNode.node.active = slot.type !== Style.Equip && isWorn;
    if (slot.type === Style.Equip) this.drawEquip(slot);
    else if (isWorn) this.drawWorn(slot);
    else this.drawEmpty(slot);
    this.updateRed();
  }

  updateRed(): void {
    const slot = this.data;
    const gear = slot.type === Style.Equip ? undefined : wornKinds[slot.type].gear;
    this.ui.redImg1.active = gear?.canWear(slot.heroUuid) ?? false;
    this.ui.redImg2.active = gear?.canRaise(slot.heroUuid) ?? false;
  }

  private drawEquip({ euqipInfo: equip, heroUuid }: EquipSlot): void {
    const { ui } = this;
    const { code, level, sectionLevel } = equip;
    const row = HeroEquipUtils.getEquipSectionCostCfg(code, sectionLevel);
    const suit = HeroEquipUtils.getHeroSuitNum(heroUuid, sectionLevel);
    ui.itemIcon.source = equipLoader(equip).icon;
    const name = row?.name ?? '';
    this.drawLook(suit > 0 ? i18n('${0}(${1}/4)', name, suit) : name, row?.color ?? 0);
    this.drawLevel(level);
    ui.attrList.setData(equipAttributes(code, level));
    drawStep(ui.operateBtn, stepOfEquip(equip), strengthenWords);
  }

  private drawWorn(slot: ToySlot | MagicalSlot): void {
    const { ui } = this;
    const { code = 0, uuid } = pieceIn(slot) ?? {};
    const { type } = wornKinds[slot.type].gear;
    const loader = EntityDataLoader.Ins.getDataLoader({ type, code, uuid, originData: pieceIn(slot) });
    const look = loader?.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData | undefined;
    ui.itemIcon.source = look?.icon ?? '';
    ui.startNode.data = look?.starInfo;
    if (look?.starInfo?.gap !== undefined) ui.startNode.setGap(look.starInfo.gap);
    this.drawLook(loader?.name ?? '', loader?.color ?? 0);
    this.drawLevel(slot.type === Style.Magical ? (slot.magicalInfo?.level ?? 0) : 0);
    this.drawButton('卸 下', BTN_COLOR.GREEN);
  }

  private drawEmpty(slot: ToySlot | MagicalSlot): void {
    const { ui } = this;
    const { gear, picture, none, choose } = wornKinds[slot.type];
    const { allow, ext } = UnlockMgr.Ins.checkPass(gear.feature);
    ui.emptyImg.source = picture;
    ui.emptyTips.string = allow ? i18n(none) : (ext.tips ?? '');
    this.drawLook('', 0);
    this.drawLevel(0);
    this.drawButton(choose, allow ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY);
  }

  private drawLook(name: string, color: number): void {
    const [backgroundColor, nameColor] = QUALITY_COLORS[color] ?? DEFAULT_COLORS;
    this.ui.itemBg.node.color = backgroundColor;
    this.ui.equipName.string = name;
    this.ui.equipName.node.color = nameColor;
  }

  private drawLevel(level: number): void {
    this.ui.itemLevel.node.active = level > 0;
    this.ui.itemLevel.setValue(level);
  }

  private drawButton(words: string, color: BTN_COLOR): void {
    const { operateBtn } = this.ui;
    operateBtn.string = i18n(words);
    operateBtn.color = color;
    operateBtn.cost = undefined;
  }

  private onOperate(): void {
    const slot = this.data;
    if (slot.type === Style.Equip) raiseEquip(slot.euqipInfo, this.ui.operateBtn.node);
    else if (slot.type === Style.Toy && slot.artifactInfo) slot.onClickPutDownBtn(slot.artifactInfo);
    else if (slot.type === Style.Magical && slot.magicalInfo) slot.onClickPutDownBtn(slot.magicalInfo);
    else slot.onClickPutOnBtn();
  }

  private onBody(): void {
    const slot = this.data;
    if (slot.type === Style.Equip) {
      equipLoader(slot.euqipInfo).showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.node));
      return;
    }
    // A tap on a locked slot shows when it opens.
    if (!UnlockMgr.Ins.checkPass(wornKinds[slot.type].gear.feature, true).allow) return;
    if (slot.type === Style.Magical) {
      const myMagicalUuid = slot.magicalInfo?.uuid;
      if (myMagicalUuid) UIMgr.Ins.open('MagicalDetailPanel', UILayerType.View, { myMagicalUuid });
    } else if (slot.artifactInfo) {
      const look = { isShowUpStar: true, blackNum: 0.65, isUnShowWear: true };
      const data = { heroUUid: slot.heroUuid, toyInfo: slot.artifactInfo, ...look };
      UIMgr.Ins.open('ToyDetailView', UILayerType.View, data);
    }
  }
}
