import { BTN_COLOR, COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C, Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { runeAttributes } from '#rules/growth/runes';
import { captioned, i18n } from '#runtime/i18n';
import { chooseRune } from '../items/chooseRune';
import { RuneBaseItemComp } from '../items/RuneBaseItemComp';
import { RuneModule, RuneModuleEventType, type RuneSlots } from '../RuneModule';
import type { RuneSlot } from '../RuneModuleEventType';
import { RunePos_Index } from '../RunePos_Index';
import { runeRequests } from '../runeRequests';
import { attrRows, rowOfRune, valuesOf } from '../runeValues';
import { HeroRuneAttrDetailView, RuneHandBookView } from '../views';

type Rune = Rune_GameDef_S2C;

/** One of the player's own heroes, also in a numbered team, or another player's hero. */
export type HeroRuneData =
  | { myHeroUuid: string; teamId?: number; hero?: undefined }
  | { hero: Hero_GameDef_S2C; runeList?: ArrayLike<Rune>; myHeroUuid?: undefined };

/** A hero's page of runes: 27 places, and what the chosen rune gives. */
export class HeroRuneSubView extends BaseView<HeroRuneData> {
  override skinName = 'rune/prefabs/heroRuneSubView';
  private readonly ui = this.parts({
    runeArea: Node,
    runeNode: Node,
    runeTitle: Label,
    attrList: ListView,
    emptyText: Node,
    btn_replace: GameButton,
    btn_handbook: GameButton,
    btn_total: GameButton,
    btn_takeAll: CommonButtonComponent,
    levelTotal: Label,
  });
  private readonly cells = new Map<number, RuneBaseItemComp>();
  private params: HeroRuneData = { myHeroUuid: '' };
  private chosen: RuneSlot | undefined;

  private get isMyself(): boolean {
    return !this.params.hero;
  }

  private get heroUuid(): string {
    return this.params.hero?.uuid ?? this.params.myHeroUuid ?? '';
  }

  private get teamId(): number | undefined {
    return this.params.hero ? undefined : this.params.teamId;
  }

  override init(): void {
    const { runeNode, runeArea } = this.ui;
    const factory = new CellFactory();
    factory.item = runeNode;
    for (let pos = 1; pos <= RuneModule.Ins.allPosNum; pos++) {
      const node = factory.make(runeArea);
      const cell = node.getComponent(RuneBaseItemComp);
      if (!cell) {
        this.logWarning('节点不包含RuneBaseItemComp组件');
        node.destroy();
        continue;
      }
      node.name = `runeNode_new${pos}`;
      node.setPosition(...RunePos_Index[pos]);
      this.cells.set(pos, cell);
    }
    factory.destroy();
  }

  override initRunData(params: HeroRuneData): void {
    this.params = params;
    this.chosen = undefined;
    this.draw();
  }

  override addEvents(): void {
    const { btn_replace, btn_handbook, btn_total, btn_takeAll } = this.ui;
    const runes = RuneModule.Ins;
    this.onTap(btn_replace, this.onReplace);
    this.onTap(btn_handbook, () => UIMgr.Ins.open(RuneHandBookView, UILayerType.View));
    this.onTap(btn_total, this.onTotal);
    this.onTap(btn_takeAll, this.onTakeAll);
    this.hear(runes, RuneModuleEventType.chooseRuneEvent, this.choose);
    if (!this.isMyself) return;
    this.hear(runes, RuneModuleEventType.RunePutAndDown, this.onPutOn);
    this.hear(runes, RuneModuleEventType.RunePutDownEvent, this.onPutDown);
    this.hear(runes, RuneModuleEventType.RuneListUpdate, this.refresh);
    if (this.teamId) this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.refresh);
  }

  override onClose(): void {
    super.onClose();
    this.chosen = undefined;
  }

  // --- drawing ---

  private slots(): RuneSlots {
    const { params, heroUuid, teamId } = this;
    if (params.hero) return new Map(Array.from(params.runeList ?? [], (rune) => [rune.pos, rune]));
    const runes = RuneModule.Ins;
    if (!teamId) return runes.getHeroRunes(heroUuid).runeInfo;
    const uuids = Object.entries(BattleFormationModule.Ins.getTeamHeroMainRuneUuids(teamId, heroUuid));
    return new Map(uuids.map(([pos, uuid]) => [Number(pos), runes.getRuneByUuid(uuid)]));
  }

  private draw(): void {
    const { ui, isMyself, heroUuid, teamId } = this;
    const slots = this.slots();
    let total = 0;
    let first: RuneSlot | undefined;
    for (const [pos, cell] of this.cells) {
      const slot: RuneSlot = { runeData: slots.get(pos), pos, heroUuid, isMyself, teamId };
      cell.data = slot;
      cell.setChooseType(0);
      if (!slot.runeData) continue;
      total += this.levelOf(slot.runeData);
      first ??= slot;
    }
    this.chosen ??= first;
    if (first && this.chosen) this.drawInfo(this.chosen);
    else this.drawNothing();
    ui.levelTotal.string = captioned(i18n('总等级：'), total);
    ui.btn_handbook.node.active = isMyself;
    ui.btn_takeAll.node.active = isMyself;
    ui.btn_takeAll.color = first ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }

  private levelOf(rune: Rune): number {
    if (!rune.level) {
      const row = rowOfRune(rune);
      if (!row) this.logWarning('找不到符文配置 ', rune.code);
      rune.level = row?.level ?? 0;
    }
    return rune.level;
  }

  private drawInfo(slot: RuneSlot): void {
    const { ui } = this;
    const { runeData: rune, pos } = slot;
    if (!rune) {
      this.drawNothing();
      return;
    }
    const row = rowOfRune(rune);
    this.cells.get(pos)?.setChooseType(255);
    ui.runeTitle.string = row?.name ?? '';
    ui.runeTitle.node.color = COLOR_2_PAPER_COLOR[row?.color ?? 0];
    ui.attrList.node.active = true;
    ui.attrList.setData(attrRows(valuesOf(rune)));
    ui.emptyText.active = false;
    ui.btn_replace.node.active = this.isMyself;
  }

  private drawNothing(): void {
    const { ui, chosen } = this;
    if (chosen) this.cells.get(chosen.pos)?.setChooseType(0);
    ui.runeTitle.string = i18n('符文属性');
    ui.runeTitle.node.color = COLOR_2_PAPER_COLOR[0];
    ui.attrList.node.active = false;
    ui.emptyText.active = true;
    ui.btn_replace.node.active = false;
  }

  // --- events ---

  private choose(slot: RuneSlot): void {
    if (this.chosen) this.cells.get(this.chosen.pos)?.setChooseType(0);
    this.chosen = slot;
    this.drawInfo(slot);
  }

  private onPutOn(runeData: Rune): void {
    const { heroUuid, isMyself, teamId } = this;
    // The page may show another hero by now.
    if (runeData.heroUuid === heroUuid)
      this.chosen = { runeData, pos: runeData.pos, heroUuid, isMyself, teamId };
    this.draw();
  }

  private onPutDown(): void {
    this.chosen = undefined;
    this.draw();
    this.drawNothing();
    this.chosen = undefined;
  }

  /** Redraws all places, as any rune may have changed. The chosen place stays chosen. */
  private refresh(): void {
    const chosenCell = this.cells.get(this.chosen?.pos ?? 0);
    this.chosen = undefined;
    this.draw();
    if (chosenCell) this.choose(chosenCell.data);
  }

  private onReplace(): void {
    if (this.isMyself && this.chosen?.runeData) chooseRune(this.chosen);
  }

  private onTotal(): void {
    const { gate } = this.teamId ? BattleFormationModule.Ins : runeRequests;
    if (this.isMyself && gate.mustWait()) return;
    const wornRunes = [...this.slots().entries()].sort(([a], [b]) => a - b);
    const rows = attrRows(runeAttributes(wornRunes.flatMap(([, rune]) => (rune ? rune.code : []))));
    if (rows.length) UIMgr.Ins.open(HeroRuneAttrDetailView, UILayerType.View, rows);
    else PopMgr.Ins.show(i18n('当前未佩戴任何符文'));
  }

  private onTakeAll(): void {
    const { heroUuid, teamId } = this;
    if (!this.isMyself) return;
    if (![...this.slots().values()].some(Boolean)) PopMgr.Ins.show(i18n('没有可卸下的符文'));
    else if (teamId) BattleFormationModule.Ins.teamHeroPutDownAllRune(teamId, heroUuid);
    else runeRequests.putDownAll(heroUuid);
  }
}
