import { CommonEffectViewArgTyep } from '#component/effect/CommonEffectEntry';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import {
  currentWish,
  type FormationData,
  HeroFormationChangePosItemComp,
  type Wish,
} from '#component/hero/HeroFormationChangePosItemComp';
import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { HeroPutDownType, HeroPutOnType } from '#component/hero/putOnAndDown';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { openRules } from '#module/common/openRules';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { BattleFormationProxyCallEnum as Source } from '#proxy/proto/BattleFormationProto';
import { Feature } from '#proxy/proto/CommonProto';
import { BattleFormationModule, BattleFormationModuleEventType } from '../BattleFormationModule';
import type { ChangeMark } from '../BattleFormationModuleEventType';
import { BattleFormationUtil } from '../BattleFormationUtil';
import type { IFormationSelecter } from '../IFormationSelecter';
import type { FormationCandidate } from '../items/HeroFormationViewHeroItemComponent';
import type { TeamTab } from '../items/HeroFormationViewMultiTeamItem';
import { MainFormationSelecter } from '../MainFormationSelecter';
import { MultiFormationSelecter } from '../MultiFormationSelecter';

export interface HeroFormationData {
  /** The feature whose team is chosen. */
  moduleId?: number;
  notShowUseBtn?: boolean;
}

const RESONANCE_EFFECT = 'battleFormation/spine/ui_gongmingchenggong/ui_gongmingchenggong';
/** Distances from the screen's top to the field and to the panel below it, when no teams are shown above them. */
const TOPS = { field: 104, panel: 600 };
/** Distances from the screen's top to the field and to the panel below it, under the row of teams. */
const TOPS_BELOW_TEAMS = { field: 186, panel: 682 };
/** Height of the gap between the tabs and the hero list. */
const LIST_GAP = 28;
const TABS_HEIGHT = 112;

/** Editor of the main team and the numbered ones. Each team has a selecter with its rules and requests. */
export class HeroFormationView extends BaseView<HeroFormationData | undefined> {
  override skinName = 'formation/prefabs/heroFormationView';
  override isOpaque = true;
  private readonly ui = this.parts({
    btn_help: GameButton,
    useFormationBtn: GameButton,
    filterTabBar: TabBarComponent,
    content: ScrollerListComponent,
    formation: HeroFormationChangePosItemComp,
    fightNum: Label,
    multiTeamList: ListView,
    fightGroup: Node,
    middle: Node,
    longClickTipsLabel: Node,
  });
  private params: HeroFormationData = {};
  private teamId = 0;
  private teams: TeamTab[] = [];
  private readonly selecters = new Map<number, IFormationSelecter>();

  private get selecter(): IFormationSelecter {
    return this.selecters.get(this.teamId) as IFormationSelecter;
  }

  override initRunData(): void {
    setUpProfessions(this.ui.filterTabBar);
  }

  override updateView(data: HeroFormationData = {}): void {
    const { moduleId } = data;
    this.params = data;
    this.selecters.clear();
    const hasTeams = moduleId !== undefined && BattleFormationUtil.isTeamUnlock(1);
    this.teamId = hasTeams ? BattleFormationModule.Ins.getTeamId(moduleId) : 0;
    this.updateTeams();
    this.layOut(hasTeams);
    this.selectTeam(this.teamId, true);
  }

  override addEvents(): void {
    const { btn_help, useFormationBtn, filterTabBar, formation } = this.ui;
    const [heroes, teams] = [HeroModule.Ins, BattleFormationModule.Ins];
    const { BattleFormationInfoUpdate, ModuleTeamInfoUpdate, ModifyBattleFormationTeamRResponse } =
      BattleFormationModuleEventType;
    filterTabBar.onItemSelectCallback = () => this.updateHeroList(true);
    this.onTap(btn_help, () => openRules(Feature.BattleFormation));
    this.onTap(useFormationBtn, this.onUse);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.PlayerFightUpdate, this.updateFightNum);
    this.hear(heroes, EHeroEventType.HeroListUpdate, this.updatePlaces);
    this.hear(heroes, EHeroEventType.RefreshFormationViewModel, this.updatePlaces);
    this.hear(teams, BattleFormationInfoUpdate, () => {
      this.updatePlaces();
      this.updateFightNum();
    });
    this.hear(teams, ModuleTeamInfoUpdate, () => {
      this.updateTeams();
      this.updateUseButton();
    });
    this.hear(teams, ModifyBattleFormationTeamRResponse, (_, mark) => this.playResonanceEffect(mark));

    const { Normal, Rollback, Change, MapPutDown } = HeroPutDownType;
    this.hear(heroes, EHeroEventType.NormalPutDown, (uuid) =>
      formation.confirmPutDown({ uuid, type: Normal }),
    );
    this.hear(heroes, EHeroEventType.RebornPutDown, (uuid) =>
      formation.confirmPutDown({ uuid, type: Rollback }),
    );
    this.hear(heroes, EHeroEventType.ChangePutDown, (uuid, replaceHeroUuid) =>
      formation.confirmPutDown({ uuid, type: Change, replaceHeroUuid }),
    );
    this.hear(heroes, EHeroEventType.TeamMapChangePutDown, (uuid, originUuid, replaceHeroUuid) =>
      formation.confirmPutDown({ uuid, type: MapPutDown, originUuid, replaceHeroUuid }),
    );
    this.hear(heroes, EHeroEventType.NormalPutOn, (uuid) =>
      formation.confirmPutOn({ uuid, type: HeroPutOnType.Normal }),
    );
    this.hear(heroes, EHeroEventType.TeamMapPutOn, (uuid, mapUuid) =>
      formation.confirmPutOn({ uuid, type: HeroPutOnType.MapPutOn, mapUuid }),
    );
  }

  /** Makes room for the row of teams, if it is shown. */
  private layOut(hasTeams: boolean): void {
    const { multiTeamList, formation, fightGroup, middle } = this.ui;
    const { field, panel } = hasTeams ? TOPS_BELOW_TEAMS : TOPS;
    multiTeamList.node.active = hasTeams;
    for (const [node, top] of [
      [formation.node, field],
      [fightGroup, field],
      [middle, panel],
    ] as const) {
      const widget = node.getComponent(Widget);
      if (widget) widget.top = top;
    }
  }

  private updateTeams(): void {
    const { MainTeamId, maxBattleFormationNum } = BattleFormationModule.Ins;
    const { moduleId } = this.params;
    const last = BattleFormationUtil.isTeamUnlock(1) ? maxBattleFormationNum : MainTeamId;
    const used = moduleId === undefined ? -1 : BattleFormationModule.Ins.getTeamId(moduleId);
    this.teams = Array.from({ length: last + 1 }, (_, teamId) => {
      if (!this.selecters.has(teamId)) {
        const selecter =
          teamId === MainTeamId ? new MainFormationSelecter() : new MultiFormationSelecter(teamId);
        this.selecters.set(teamId, selecter);
      }
      return {
        teamId,
        teamName: BattleFormationUtil.getTeamName(teamId),
        isCurTeam: teamId === used,
        selected: teamId === this.teamId,
        onClick: (id) => this.selectTeam(id),
      };
    });
    this.ui.multiTeamList.setData(this.teams);
  }

  private selectTeam(teamId: number, force = false): void {
    if (!BattleFormationUtil.isTeamUnlock(teamId, true) || (teamId === this.teamId && !force)) return;
    const { ui } = this;
    for (const id of [this.teamId, teamId]) {
      const tab = this.teams[id];
      if (!tab) continue;
      tab.selected = id === teamId;
      ui.multiTeamList.updateItem(id, tab);
    }
    this.teamId = teamId;
    ui.formation.setData(this.formationData());
    ui.filterTabBar.currentIndex = TabBarComponent.NONE;
    this.updateHeroList(true);
    this.updateFightNum();
    this.updateUseButton();
    const { selecter } = this;
    selecter.onTeamItemClick?.();
    const widget = ui.content.getComponent(Widget);
    if (widget) widget.top = TABS_HEIGHT + (selecter.getHeroListTopWidget?.() ?? LIST_GAP);
    ui.longClickTipsLabel.active = selecter.isLongClickTipsShow?.() ?? false;
    ui.btn_help.node.active = teamId !== BattleFormationModule.Ins.MainTeamId;
  }

  private formationData(): FormationData {
    const { selecter, ui } = this;
    const state = () => ui.formation.getCurFormationState();
    // Heroes who were tapped earlier may have joined while the wish waited.
    const current = (wish: Wish) => currentWish(wish, selecter.getUuid2PosMap());
    return {
      uuid2PosMap: selecter.getUuid2PosMap(),
      getHeroInfoFunc: selecter.getHeroInfoFunc?.bind(selecter),
      onHeroPutOn: (uuid, extra) => selecter.onHeroPutOn(uuid, state(), extra),
      onHeroPutDown: (uuid, confirmation) => selecter.onHeroPutDown(uuid, confirmation),
      onHeroSwap: (first, second) => selecter.onHeroSwap(first, second, state()),
      tryHeroPutDown: (uuid) =>
        this.whenFree(
          uuid,
          () => selecter.tryPutDownHero(uuid),
          () => selecter.putDownUnseen(uuid),
        ),
      tryHeroPutOn: (wish) =>
        this.whenFree(
          wish.uuid,
          () => selecter.tryPutOnHero(current(wish)),
          () => selecter.putOnUnseen(current(wish)),
        ),
    };
  }

  /**
   * Adds or removes a hero. Players tap one after another, so each tap waits for the last change. `changeUnseen` is
   * called instead if the player has closed or covered the editor meanwhile, or turned to another team.
   */
  private whenFree(uuid: string, change: () => void, changeUnseen: () => void): void {
    const { selecter } = this;
    selecter.gate.whenFree(() => {
      if (UIMgr.Ins.isInFront(this.root) && selecter === this.selecter) change();
      else changeUnseen();
    }, uuid);
  }

  private updatePlaces(): void {
    this.ui.formation.updateUuid2BattlePosMap(this.selecter.getUuid2PosMap());
    this.updateHeroList();
  }

  /** `isNew` scrolls the list back to its start, as it shows other heroes. */
  private updateHeroList(isNew = false): void {
    const { selecter, teamId, ui } = this;
    const { formation, content, filterTabBar } = ui;
    const rows = selecter.getHeroShowLists(professionOf(filterTabBar)).map((hero): FormationCandidate => {
      return {
        alterOptiId: hero.uuid,
        hero,
        teamId,
        field: formation,
        formationPos: formation.getCurPosByUuid(hero.uuid),
        onSelect: (entry) => formation.operateHero(entry),
        onLongClick: selecter.onLongClick?.bind(selecter),
        needLongClickTips: selecter.needLongClickTips?.bind(selecter),
      };
    });
    content.setData(rows, { keepPlace: !isNew });
  }

  private updateFightNum(): void {
    const { fightNum } = this.ui;
    const power = this.selecter.getFightCap?.();
    if (fightNum.node.parent) fightNum.node.parent.active = power !== undefined;
    fightNum.string = power ?? '';
  }

  /** A team without members can't fight. */
  private updateUseButton(): void {
    const { moduleId, notShowUseBtn } = this.params;
    const isEmpty = !Object.keys(this.selecter.getUuid2PosMap()).length;
    const isUsed = moduleId === undefined || BattleFormationModule.Ins.getTeamId(moduleId) === this.teamId;
    this.ui.useFormationBtn.node.active = !isUsed && !isEmpty && !notShowUseBtn;
  }

  private onUse(): void {
    const { moduleId } = this.params;
    if (moduleId !== undefined) BattleFormationModule.Ins.chooseTeam(moduleId, this.teamId);
  }

  private playResonanceEffect({ source }: ChangeMark): void {
    if (source !== Source.MapPutDown && source !== Source.MapPutOn) return;
    CommonEffectUtils.playEffect([
      { type: CommonEffectViewArgTyep.spine, source: RESONANCE_EFFECT, showDarkMask: true },
    ]);
  }
}
