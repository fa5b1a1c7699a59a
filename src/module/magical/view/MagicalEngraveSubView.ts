import { ItemLO } from '#config/table/items';
import { SkillBaseLO } from '#config/table/skills';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { BaseView } from '#framework/view/base/BaseView';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Engraving, engravedBy, engravingOf, isSkillLine } from '#rules/growth/magicals';
import { i18n } from '#runtime/i18n';
import { giftValue, lineGift } from '../gifts';
import { MagicalBigItem } from '../items/MagicalBigItem';
import { type EngraveLine, MagicalEngraveSubViewAttrItem } from '../items/MagicalEngraveSubViewAttrItem';
import type { EngraveItem } from '../items/MagicalEngraveSubViewSkillItem';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { linesOf, MagicalUtil } from '../MagicalUtil';
import { magicalRequests } from '../magicalRequests';

type Magical = Magical_GameDef_S2C;

const EFFECT = 'ui_keyincitiao_huang';
const NO_PLACE = 0;

/** Why a line can't be chosen. */
function tipFor(kind: Engraving, isSkill: boolean): string {
  if (kind === Engraving.Double) return '神器不可拥有重复属性';
  if (kind === Engraving.Skill) return '已有技能，不可选择其它属性条进行刻印';
  return isSkill ? '未满4条属性时，默认新增1条技能属性' : '未满4条属性时，默认新增1条属性';
}

/** Third page of the training panel: an item engraves a line on the artifact. */
export class MagicalEngraveSubView extends BaseView<{ magicalInfo: Magical }> {
  override skinName = 'magical/prefabs/subViews/magicalEngraveSubView';
  private readonly ui = this.parts({
    magicalBigItem: MagicalBigItem,
    randomAttrList: ListView,
    ScrollView: ScrollerListComponent,
    engraveItemName: Label,
    engraveItemDesc: Label,
    engraveBtn: GameButton,
  });
  private uuid = '';
  private record!: Magical;
  private items: EngraveItem[] = [];
  private chosen = 0;
  /** Place that the new line goes to, replacing the one there. */
  private target = NO_PLACE;
  /** Places in the order of their rows, so that rows don't move when lines change. */
  private order: number[] = [];
  private lines: EngraveLine[] = [];
  /** Whether an engraving is under way: from the request until its effect has ended. */
  private isEngraving = false;

  override initRunData({ magicalInfo }: { magicalInfo: Magical }): void {
    this.uuid = magicalInfo.uuid;
    this.record = magicalInfo;
    this.chosen = 0;
    this.target = NO_PLACE;
    this.order = [];
    this.isEngraving = false;
    this.items = MagicalUtil.getMagicalSkillItemList()
      .map((code) => ({ code, id: engravedBy(code) ?? 0, num: BagModule.Ins.getItemNumByID(code) }))
      .sort(
        (a, b) =>
          Number(b.num > 0) - Number(a.num > 0) ||
          (ItemLO.get(b.code)?.color ?? 0) - (ItemLO.get(a.code)?.color ?? 0) ||
          b.num - a.num ||
          a.code - b.code,
      );
    this.ui.ScrollView.setData(this.items);
    this.ui.ScrollView.selectOnly(this.chosen);
    this.refresh();
  }

  override addEvents(): void {
    this.onTap(this.ui.engraveBtn, this.onEngrave);
    this.hear(this.ui.ScrollView, ListEvent.ItemTapped, (index) => this.choose(index));
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.refresh);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.countItems);
  }

  private get item(): EngraveItem | undefined {
    return this.items[this.chosen];
  }

  private refresh(): void {
    if (this.isEngraving) return;
    this.record = MagicalModule.Ins.getMagical(this.uuid) ?? this.record;
    this.ui.magicalBigItem.data = { magicalInfo: this.record };
    this.drawPreview();
    this.drawLines();
  }

  private countItems(): void {
    for (const item of this.items) item.num = BagModule.Ins.getItemNumByID(item.code);
    this.ui.ScrollView.setData(this.items, { keepPlace: true });
  }

  private drawPreview(): void {
    const { item, record, ui } = this;
    const star = record.starLevel;
    const gift = item && lineGift({ id: item.id, isShow: true }, star);
    const skill = SkillBaseLO.get(gift?.skillId ?? 0);
    const { name = '', desc = '' } = ItemLO.get(item?.code ?? 0) ?? {};
    const gain = gift?.type ? `${GeneralConfig.getAttrName(gift.type)} ${giftValue(gift)}` : desc;
    ui.engraveItemName.string = skill?.name ?? name;
    ui.engraveItemDesc.string = skill?.desc ?? gain;
  }

  private drawLines(): void {
    this.lines = this.buildLines();
    this.ui.randomAttrList.setData(this.lines);
  }

  /** Attributes, skills, and the first free place. */
  private buildLines(): EngraveLine[] {
    const { record, item } = this;
    const lines = linesOf(record);
    const { kind, place } = engravingOf(lines, item?.id ?? 0);
    const isSkillItem = isSkillLine({ id: item?.id ?? 0, level: 0 });
    if (kind !== Engraving.Free) this.target = place ?? NO_PLACE;
    const freeLine = lines.find(([, { id }]) => !id);
    const rank = ([, line]: (typeof lines)[number]) => (line.id ? Number(isSkillLine(line)) : 2);
    const shown = lines.filter((each) => each[1].id || each === freeLine).sort((a, b) => rank(a) - rank(b));
    for (const [pos] of shown) if (!this.order.includes(pos)) this.order.push(pos);
    return shown
      .sort(([a], [b]) => this.order.indexOf(a) - this.order.indexOf(b))
      .flatMap(([pos, line], index) => {
        const info = record.entry.getValue(pos);
        return info
          ? {
              index,
              pos,
              info,
              isSkill: isSkillLine(line),
              selected: pos === this.target,
              canSelect: kind === Engraving.Free,
              cantSelectTips: tipFor(kind, isSkillItem),
              onSelect: (place: number) => this.onLine(place),
            }
          : [];
      });
  }

  private choose(index: number): void {
    if (index === this.chosen || magicalRequests.gate.mustWait() || this.isEngraving) return;
    this.chosen = index;
    this.target = NO_PLACE;
    this.ui.ScrollView.selectOnly(index);
    this.drawPreview();
    this.drawLines();
  }

  private onLine(pos: number): void {
    if (pos === this.target || magicalRequests.gate.mustWait() || this.isEngraving) return;
    const select = () => {
      this.target = pos;
      this.drawLines();
    };
    const isRare = this.lines.find((line) => line.pos === pos)?.isSkill;
    if (!isRare || isSkillLine({ id: this.item?.id ?? 0, level: 0 })) select();
    else {
      CommonModule.Ins.showCommonTip({
        commonTips: i18n('神器技能十分稀有，请确认是否继续替换？'),
        onConfirm: select,
      });
    }
  }

  private onEngrave(): void {
    const { item, target, uuid } = this;
    if (!item || magicalRequests.gate.mustWait() || this.isEngraving) return;
    if (!target) {
      PopMgr.Ins.show(i18n('请先选择要刻印的词条'));
      return;
    }
    const cost = [[EntityType.EEntityTypeItem, item.code, 1]] as const;
    if (!EntityDataLoader.Ins.checkEnough(cost, true, EntityGetWayType.Panel)) return;
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('刻印后，重置将不会返还消耗的材料，请确认是否继续？'),
      cb: true,
      source: 'MagicalEngraveTips',
      onConfirm: () => this.send(uuid, item.code, target),
    });
  }

  private send(uuid: string, itemCode: number, pos: number): void {
    // The artifact's lines may have changed while the confirmation was open.
    if (this.isEngraving || magicalRequests.gate.mustWait() || pos !== this.target) return;
    this.isEngraving = true;
    magicalRequests.engrave(uuid, itemCode, pos, (failure) => {
      if (this.uuid !== uuid || !this.root.isValid) return;
      this.record = MagicalModule.Ins.getMagical(uuid) ?? this.record;
      if (!failure && this.isFocus) this.playEffect(pos);
      else this.endEngraving();
    });
  }

  private endEngraving(): void {
    this.isEngraving = false;
    this.refresh();
  }

  private playEffect(pos: number): void {
    const index = this.lines.findIndex((line) => line.pos === pos);
    const row = this.ui.randomAttrList.node.children[index]?.getComponent(MagicalEngraveSubViewAttrItem);
    const line = this.buildLines().find((each) => each.pos === pos);
    if (!row || !line) this.endEngraving();
    else {
      const source = `magical/ui/spine/${EFFECT}/${EFFECT}`;
      row.playUpdateEffect(source, EFFECT, line, () => this.isEngraving && this.endEngraving());
    }
  }
}
