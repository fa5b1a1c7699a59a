import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { SkillBaseLO } from '#config/table/skills';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { entryInfo_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { lineGift } from '../gifts';
import { MagicalBigItem } from '../items/MagicalBigItem';
import { MagicalUpStarSubViewAttrItem, type StarLine } from '../items/MagicalUpStarSubViewAttrItem';
import { magicalLoader } from '../items/magicalHead';
import { EFFECT_TIMEOUT } from '../items/playOnce';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { MagicalUtil } from '../MagicalUtil';
import { magicalRequests } from '../magicalRequests';
import { type ChosenUnits, portionsOf, stillHeld } from '../StarChoice';
import { MagicalUpStarEffectView, MagicalUpStarItemSelectPanel } from '../views';

type Magical = Magical_GameDef_S2C;
type Line = entryInfo_GameDef_S2C;

const [ENOUGH_COLOR, LACKING_COLOR] = ['#4ea32a', '#e04a4a'];
const ARROW_ICON = 'kit/arrow_next';

/** Second page of the training panel: an artifact gains a star once each of its lines has been raised. */
export class MagicalUpStarSubView extends BaseView<{ magicalInfo: Magical }> {
  override skinName = 'magical/prefabs/subViews/magicalUpStarSubView';
  private readonly ui = this.parts({
    magicalBigItem: MagicalBigItem,
    attrItem1: MagicalUpStarSubViewAttrItem,
    attrItem2: MagicalUpStarSubViewAttrItem,
    attrItem3: MagicalUpStarSubViewAttrItem,
    attrItem4: MagicalUpStarSubViewAttrItem,
    upStarAttrList: ListView,
    randomAttrGroup: Node,
    randomLine: ListView,
    leftSkill: SkillItemComponent,
    leftSkillLevel: Label,
    skillArrow: Node,
    rightSkill: SkillItemComponent,
    rightSkillLevel: Label,
    rightMaxStarImg: Node,
    notMaxStarGroup: Node,
    selectMaigcalItem: GameButton,
    addImg: Node,
    addMagicalIcon: GameSprite,
    costNum: Label,
    upStarBtn: CommonButtonComponent,
    infoTips: Node,
    randomAttrList: ListView,
    closeTipsNode: Node,
  });
  private uuid = '';
  private record!: Magical;
  /** The line that is raised next. */
  private current: { pos: number; line: Line } | undefined;
  private units: ChosenUnits = new Map();
  private last: Magical | undefined;
  /** Whether redrawing waits for the effect of a new star to end. */
  private isWaitingForEffect = false;

  override initRunData({ magicalInfo }: { magicalInfo: Magical }): void {
    this.uuid = magicalInfo.uuid;
    this.record = magicalInfo;
    this.units = new Map();
    this.last = undefined;
    this.isWaitingForEffect = false;
    this.showTips(false);
    this.refresh();
  }

  override addEvents(): void {
    const { upStarBtn, selectMaigcalItem, closeTipsNode } = this.ui;
    this.onTap(upStarBtn, this.onUpStar);
    this.onTap(selectMaigcalItem, this.onSelect);
    this.hear(closeTipsNode, TouchType.TOUCH_END, () => this.showTips(false));
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.refresh);
  }

  override onClose(): void {
    stopTweens(this.ui.addImg);
  }

  private refresh(): void {
    this.units = stillHeld(this.units, this.record.code);
    if (this.isWaitingForEffect) return;
    this.record = MagicalModule.Ins.getMagical(this.uuid) ?? this.record;
    this.ui.magicalBigItem.data = { magicalInfo: this.record };
    this.drawLines();
    this.drawCurrent();
  }

  /** Skills are shown last and raised last. */
  private drawLines(): void {
    const { record, ui } = this;
    const isSkill = (line: Line) => Boolean(lineGift(line, line.level)?.skillId);
    const lines = [...record.entry]
      .map(([pos, line]) => ({ pos, line }))
      .sort((a, b) => Number(isSkill(a.line)) - Number(isSkill(b.line)));
    this.current = lines.find(({ line }) => MagicalUtil.isMagicalCanUpStar(record, line));
    const slots = [ui.attrItem1, ui.attrItem2, ui.attrItem3, ui.attrItem4];
    for (const [i, slot] of slots.entries()) {
      const shown = lines[i];
      slot.node.active = shown !== undefined;
      if (!shown) continue;
      slot.data = {
        pos: shown.pos,
        info: shown.line,
        selected: shown === this.current,
        actived: shown.line.level > record.starLevel,
        onClickItem: (pos) => this.onLine(pos),
      } satisfies StarLine;
    }
  }

  private drawCurrent(): void {
    const { current, ui } = this;
    ui.randomAttrGroup.active = false;
    if (current) {
      this.drawTotals(current.pos, current.line.level);
      this.drawTrait(current.line);
    }
    this.drawCost();
    ui.upStarBtn.string = i18n(this.completesStar ? '升 星' : '进 阶');
  }

  /** Draws the attributes of all places, and what the next step adds. */
  private drawTotals(pos: number, level: number): void {
    const [now] = MagicalUtil.getMagicalUpStarAttr(pos, level) ?? [];
    const [next] = MagicalUtil.getMagicalUpStarAttr(pos, level + 1) ?? [];
    const rows = MagicalUtil.getMagicalUpStarTotalAttrs(this.record).map(([type, value]): SimpleAttrData => {
      const gain = next && type === next[0] ? next[1] - (now?.[1] ?? 0) : 0;
      return {
        type,
        value,
        valuePrefix: '+',
        toFixed: 2,
        ...(gain && { nextValue: value + gain, arrow: ARROW_ICON }),
      };
    });
    this.ui.upStarAttrList.setData(rows);
  }

  /** Draws what a line gives now, and with its next star. */
  private drawTrait(line: Line): void {
    const { ui } = this;
    const level = line.level;
    const now = lineGift(line, level);
    const next = lineGift(line, level + 1);
    const isSkill = Boolean(now?.skillId);
    const { type = 0, value = 0 } = now ?? {};
    ui.randomAttrGroup.active = now !== undefined;
    ui.rightMaxStarImg.active = now !== undefined && !next;
    ui.randomLine.node.active = !isSkill;
    ui.skillArrow.active = isSkill;
    ui.randomLine.setData([
      {
        type,
        value,
        valuePrefix: '+',
        toFixed: 2,
        ...(next && { nextValue: next.value, arrow: ARROW_ICON }),
      } satisfies SimpleAttrData,
    ]);
    for (const [skill, label, gift] of [
      [ui.leftSkill, ui.leftSkillLevel, now],
      [ui.rightSkill, ui.rightSkillLevel, next ?? now],
    ] as const) {
      const code = gift?.skillId;
      skill.node.active = label.node.active = isSkill;
      if (!code) continue;
      skill.data = { code, unlock: true };
      label.string = `Lv.${SkillBaseLO.get(code)?.level ?? 1}`;
    }
  }

  private get need(): number {
    const { current } = this;
    return current ? MagicalUtil.getMagicalUpStarCostNum(current.pos, current.line.level + 1) : 0;
  }

  /** Whether the current line has a next star. */
  private get canRise(): boolean {
    const { current } = this;
    return (
      current !== undefined &&
      MagicalUtil.getMagicalUpStarPosCfg(current.pos, current.line.level + 1) !== undefined
    );
  }

  /** Whether all other lines have been raised, so that the next step brings a star. */
  private get completesStar(): boolean {
    const { record, current } = this;
    const star = record.starLevel;
    return [...record.entry].every(([pos, { level }]) => pos === current?.pos || level > star);
  }

  private drawCost(): void {
    const { ui, need, last, canRise } = this;
    // After a rebirth, the next star costs fewer units than the player has chosen.
    const units = new Map([...this.units].slice(0, need));
    this.units = units;
    const isEnough = units.size >= need;
    ui.notMaxStarGroup.active = canRise;
    ui.upStarBtn.isGrey = !canRise;
    stopTweens(ui.addImg);
    ui.addImg.opacity = 255;
    ui.addImg.active = !isEnough;
    if (!isEnough) UIUtils.blink(ui.addImg, 1).start();
    ui.addMagicalIcon.node.active = units.size > 0 && last !== undefined;
    if (last) ui.addMagicalIcon.source = magicalLoader(last.code, last)?.icon ?? '';
    ui.costNum.string = `${units.size}/${need}`;
    ui.costNum.node.color = isEnough ? ENOUGH_COLOR : LACKING_COLOR;
  }

  private onLine(pos: number): void {
    const line = this.record.entry.getValue(pos);
    const gift = line && lineGift(line, line.level);
    if (!gift) return;
    this.ui.randomAttrList.setData([gift]);
    this.showTips(true);
  }

  private showTips(on: boolean): void {
    this.ui.infoTips.active = this.ui.closeTipsNode.active = on;
  }

  private onSelect(): void {
    if (this.isWaitingForEffect || !this.canRise) return;
    UIMgr.Ins.open(MagicalUpStarItemSelectPanel, UILayerType.View, {
      chooseMap: this.units,
      magicalCode: this.record.code,
      needNum: this.need,
      excludeUuid: this.uuid,
      onMapUpdate: (units, last) => {
        this.units = units;
        this.last = last;
        this.drawCost();
      },
    });
  }

  private onUpStar(): void {
    const { current, uuid, record, need, units } = this;
    if (!current || magicalRequests.gate.mustWait() || this.isWaitingForEffect) return;
    if (!this.canRise) PopMgr.Ins.show(i18n('已满星'));
    else if (current.line.level !== record.starLevel) PopMgr.Ins.show(i18n('该词条已经升星'));
    else if (units.size < need) PopMgr.Ins.show(i18n('材料不足'));
    else {
      const star = record.starLevel;
      this.isWaitingForEffect = this.completesStar;
      magicalRequests.raiseStar({ uuid, pos: current.pos, uuidInfo: portionsOf(units) }, (failure) => {
        this.onRaised(uuid, star, !failure);
      });
      this.units = new Map();
      this.drawCost();
    }
  }

  private onRaised(uuid: string, star: number, isDone: boolean): void {
    const isHere = this.uuid === uuid;
    const release = () => {
      if (!this.isWaitingForEffect || this.uuid !== uuid || !this.root.isValid) return;
      this.isWaitingForEffect = false;
      this.refresh();
    };
    const hasStar = isDone && (MagicalModule.Ins.getMagical(uuid)?.starLevel ?? 0) > star;
    if (isDone) PopMgr.Ins.show(i18n(hasStar ? '升星成功' : '进阶成功'));
    if (hasStar && this.isFocus && isHere) {
      UIMgr.Ins.open(MagicalUpStarEffectView, UILayerType.View, { endCb: release });
      // Fallback if the effect's screen never opens.
      TimeMgr.callLater(EFFECT_TIMEOUT, release);
    } else release();
  }
}
