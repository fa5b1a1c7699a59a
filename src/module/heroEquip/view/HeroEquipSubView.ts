import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { gear } from '#module/gear/gear';
import { GrowthKind } from '#module/hero/growthStep';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { drawStep } from '#module/hero/items/growthButton';
import type {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { equipLoader } from '../EquipDataLoader';
import { raiseAllEquips, raiseEquip, resetAllEquips, stepOfEquip, strengthenWords } from '../equipStep';
import { HeroEquipModule } from '../HeroEquipModule';
import { HeroEquipUtils } from '../HeroEquipUtils';
import { HeroEquipSubViewItem } from '../items/HeroEquipSubViewItem';
import { HeroEquipMainViewEquipItemStyle as Style, wornKinds } from '../items/slots';

/** One of the player's heroes, with `teamId` as it is in a numbered team, or another player's hero with its gear. */
export type EquipPageData =
  | { myHeroUuid: string; teamId?: number; hero?: undefined }
  | {
      hero: Hero_GameDef_S2C;
      equipList?: ArrayLike<Equip_GameDef_S2C>;
      heroArtifact?: ArrayLike<HeroArtifact_GameDef_S2C>;
      heroMagical?: ArrayLike<Magical_GameDef_S2C>;
      myHeroUuid?: undefined;
      teamId?: undefined;
    };

/** Page with the gear of one hero, for the panels that show a hero. */
export class HeroEquipSubView extends BaseView<EquipPageData> {
  override skinName = 'hero/prefabs/subviews/heroEquipSubView';
  private readonly ui = this.parts({
    equipItem1: HeroEquipSubViewItem,
    equipItem2: HeroEquipSubViewItem,
    equipItem3: HeroEquipSubViewItem,
    equipItem4: HeroEquipSubViewItem,
    upLevelBtn: ColorCostBtnComponent,
    oneKeyRebornBtn: GameButton,
    oneKeyUpLevelBtn: CommonButtonComponent,
    maxLevelTips: Node,
    touchNode: Node,
    artifactItem: HeroEquipSubViewItem,
    emptyArtifactItem: GameButton,
    magicalItem: HeroEquipSubViewItem,
    emptyMagicalItem: GameButton,
  });
  private params: EquipPageData = { myHeroUuid: '' };
  /** Uuid of the piece that the upgrade button is for; empty: none. */
  private chosen = '';

  override initRunData(data: EquipPageData): void {
    this.params = data;
    this.chosen = '';
  }

  override updateView(): void {
    this.draw();
  }

  override addEvents(): void {
    const { ui } = this;
    this.hear(ui.touchNode, TouchType.TOUCH_END, () => this.choose(''));
    this.cells.forEach((cell, place) => {
      this.hear(cell.node, TouchType.TOUCH_END, () => this.choose(this.pieces[place]?.uuid ?? ''));
    });
    this.hear(ui.artifactItem.node, TouchType.TOUCH_END, this.onToy);
    this.onTap(ui.upLevelBtn, this.onUpLevel);
    this.onTap(ui.oneKeyUpLevelBtn, () => raiseAllEquips(this.ownHero ?? ''));
    this.onTap(ui.oneKeyRebornBtn, () => resetAllEquips(this.ownHero ?? ''));
    this.onTap(ui.emptyArtifactItem, () => this.putOn(Style.Toy));
    this.onTap(ui.emptyMagicalItem, () => this.putOn(Style.Magical));
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.draw);
    hearHeld(this, this.onResources);
  }

  private get cells(): HeroEquipSubViewItem[] {
    const { equipItem1, equipItem2, equipItem3, equipItem4 } = this.ui;
    return [equipItem1, equipItem2, equipItem3, equipItem4];
  }

  private get pieces(): Equip_GameDef_S2C[] {
    const { params } = this;
    if (params.hero) return Array.from(params.equipList ?? []);
    const { myHeroUuid, teamId } = params;
    if (!teamId) return HeroEquipModule.Ins.getHeroEquips(myHeroUuid);
    return BattleFormationModule.Ins.getTeamHeroMainEquips(teamId, myHeroUuid);
  }

  /** Uuid of the player's own hero outside of the numbered teams, the only one whose gear can be changed here. */
  private get ownHero(): string | undefined {
    return this.params.teamId ? undefined : this.params.myHeroUuid;
  }

  private get toy(): HeroArtifact_GameDef_S2C | undefined {
    const { params } = this;
    if (params.hero) return params.heroArtifact?.[0];
    const { myHeroUuid, teamId } = params;
    if (!teamId) return gear.toy.worn(myHeroUuid);
    return gear.toy.find(BattleFormationModule.Ins.getTeamHeroMainArtifactUuid(teamId, myHeroUuid) ?? '');
  }

  private get magical(): Magical_GameDef_S2C | undefined {
    const { params } = this;
    if (params.hero) return params.heroMagical?.[0];
    const { myHeroUuid, teamId } = params;
    if (!teamId) return gear.magical.worn(myHeroUuid);
    return gear.magical.find(BattleFormationModule.Ins.getTeamHeroMainMagicalUuid(teamId, myHeroUuid) ?? '');
  }

  private choose(uuid: string): void {
    this.chosen = uuid;
    this.drawButtons();
    this.drawPieces();
  }

  private draw(): void {
    this.drawButtons();
    this.drawPieces();
    this.drawWorn();
    this.drawDots();
  }

  private onResources(): void {
    this.drawButtons();
    this.drawDots();
  }

  private drawPieces(): void {
    const { pieces } = this;
    this.cells.forEach((cell, place) => {
      const piece = pieces[place];
      cell.loader = piece && equipLoader(piece);
      cell.isSelect = piece !== undefined && piece.uuid === this.chosen;
    });
  }

  private drawButtons(): void {
    const { upLevelBtn, oneKeyRebornBtn, oneKeyUpLevelBtn, maxLevelTips } = this.ui;
    const isOwn = this.ownHero !== undefined;
    const piece = isOwn ? HeroEquipModule.Ins.getEquipByUuid(this.chosen) : undefined;
    const step = piece && stepOfEquip(piece);
    const isTop = step?.kind === GrowthKind.Top;
    upLevelBtn.node.active = step !== undefined && !isTop;
    maxLevelTips.active = isTop;
    oneKeyRebornBtn.node.active = oneKeyUpLevelBtn.node.active = isOwn && !step;
    if (step && !isTop) drawStep(upLevelBtn, step, strengthenWords);
  }

  private drawWorn(): void {
    const { artifactItem, emptyArtifactItem, magicalItem, emptyMagicalItem } = this.ui;
    const { toy, magical, ownHero } = this;
    const { teamId } = this.params;
    // For other heroes, `onToy` opens the toy's details with data about its wearer.
    artifactItem.touchEnable = ownHero !== undefined;
    for (const [kind, piece, cell, empty] of [
      [Style.Toy, toy, artifactItem, emptyArtifactItem],
      [Style.Magical, magical, magicalItem, emptyMagicalItem],
    ] as const) {
      cell.node.active = piece !== undefined;
      empty.node.active = !piece;
      // Nothing can be put on another player's hero.
      empty.enabled = !this.params.hero;
      const plus = empty.node.find('plus');
      if (plus) plus.active = !this.params.hero;
      const { code = 0, uuid } = piece ?? {};
      const { type } = wornKinds[kind].gear;
      const loader = piece && EntityDataLoader.Ins.getDataLoader({ type, code, uuid, originData: piece });
      if (loader && kind === Style.Magical) Object.assign(loader, { teamId: teamId ?? 0 });
      cell.loader = loader;
    }
  }

  private drawDots(): void {
    const { oneKeyUpLevelBtn, artifactItem, emptyArtifactItem, emptyMagicalItem } = this.ui;
    const { ownHero } = this;
    const canRaise = ownHero !== undefined && HeroEquipUtils.isCanOneKeyUpLevel(ownHero);
    oneKeyUpLevelBtn.color = canRaise ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    const magicalGroup = emptyMagicalItem.node.parent;
    const dots: [Node | undefined, (heroUuid: string) => boolean][] = [
      [oneKeyUpLevelBtn.node, HeroEquipUtils.isCanOneKeyUpLevel],
      [emptyArtifactItem.node, (uuid) => gear.toy.canWear(uuid)],
      [artifactItem.node, (uuid) => gear.toy.canRaise(uuid)],
      [magicalGroup, (uuid) => gear.magical.isDue(uuid)],
    ];
    for (const [node, isLit] of dots) {
      if (!node) continue;
      NoticeMgr.Ins.setNoticeImg(node, ownHero !== undefined && isLit(ownHero));
    }
  }

  private onUpLevel(): void {
    const piece = HeroEquipModule.Ins.getEquipByUuid(this.chosen);
    if (piece) raiseEquip(piece);
  }

  private putOn(kind: Style.Toy | Style.Magical): void {
    const { myHeroUuid: heroUuid, teamId } = this.params;
    const { gear, selectView } = wornKinds[kind];
    if (heroUuid === undefined || !UnlockMgr.Ins.checkPass(gear.feature, true).allow) return;
    const isTeamToy = kind === Style.Toy && teamId;
    const view = isTeamToy ? 'BattleFormationArtifactSelectView' : selectView;
    UIMgr.Ins.open(view, UILayerType.View, teamId ? { heroUuid, teamId } : { heroUuid });
  }

  private onToy(): void {
    const { params, toy: toyInfo } = this;
    if (!toyInfo || this.ownHero !== undefined) return;
    const { myHeroUuid: heroUUid, teamId, hero } = params;
    const data = hero
      ? { toyInfo, isUnShowBtn: true, otherPlayerHeroCode: hero.code }
      : { heroUUid, toyInfo, isShowUpStar: false, teamId };
    UIMgr.Ins.open('ToyDetailView', UILayerType.View, data);
  }
}
