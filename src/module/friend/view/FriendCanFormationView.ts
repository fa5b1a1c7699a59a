import { HeroFormationChangePosItemComp, type Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { professionOf, setUpProfessions } from '#component/hero/professionTabs';
import { HeroPutDownType, HeroPutOnType } from '#component/hero/putOnAndDown';
import { FriendCansLO } from '#config/table/friends';
import { BTN_COLOR, CAN_LEVEL_TO_MODULEID } from '#core/constant/ClientEnum';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { mayJoin, ofProfession } from '#module/formation/candidates';
import type { FormationCandidate } from '#module/formation/items/HeroFormationViewHeroItemComponent';
import { TeamFormationModule, TeamFormationModuleEventType } from '#module/formation/TeamFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import { CanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { heroesFor } from '../canTeam';
import { FriendEventType, FriendModule } from '../FriendModule';
import { TeamPlate } from '../items/TeamPlate';
import { FriendCanInfoPanel } from '../views';

export interface CanData {
  readonly canInfo: CanInfo_Friend_S2C;
  /** Owner of the can. */
  readonly ownerId: number;
}

/** Seconds for which an opponent's data is reused. */
const PLAYER_CACHE_TIME = 60;
/** Top of the panel with the heroes: below the battlefield, or over it. */
const [FOLDED_TOP, UNFOLDED_TOP] = [150, -100];

/** Screen to choose the team that fights for a friend's can and guards it afterwards. */
export class FriendCanFormationView extends BaseView<CanData> {
  override skinName = 'friend/prefabs/friendCanFormationView';
  override isOpaque = true;
  private readonly ui = this.parts({
    leftPlate: TeamPlate,
    rightPlate: TeamPlate,
    formation: HeroFormationChangePosItemComp,
    enemyFormation: HeroFormationChangePosItemComp,
    gp_noEnemy: Node,
    can_icon: GameSprite,
    gp_middle: Node,
    filterTabBar: TabBarComponent,
    heroList: ScrollerListComponent,
    btn_extend: CommonButtonComponent,
    btn_capture: CommonButtonComponent,
    lb_captureTip: Label,
  });
  private _canInfo = new CanInfo_Friend_S2C();
  private _ownerId = 0;
  private _moduleId = 0;
  private _heroList: readonly Hero_GameDef_S2C[] = [];
  private _isExtend = false;
  /** Tag of the requests to fight the shown holder: a late answer to an earlier one must not start another fight. */
  private fightTag = {};

  override initRunData(): void {
    setUpProfessions(this.ui.filterTabBar);
    this.unfold(false);
  }

  override updateView(data?: CanData): void {
    if (data) {
      this._canInfo = data.canInfo;
      this._ownerId = data.ownerId;
      this._moduleId = CAN_LEVEL_TO_MODULEID[data.canInfo.level] ?? 0;
    }
    this.ui.can_icon.source = ResPathUtils.getShuzhiPath(FriendCansLO.get(this._canInfo.level)?.icon);
    this._initFormation();
    this._updateHeroList(true);
    this._getFightCap();
  }

  override addEvents(): void {
    const { ui } = this;
    ui.filterTabBar.onItemSelectCallback = () => this._updateHeroList(true);
    this.onTap(ui.btn_capture, this.onBtnCaptureTap);
    this.onTap(ui.btn_extend, () => this.unfold(!this._isExtend));
    this.hear(
      TeamFormationModule.Ins,
      TeamFormationModuleEventType.ModuleTeamInfoUpdate,
      (feature, _, tag) => {
        if (feature === Feature.ModuleTeam) this.drawOwnSide();
        else if (feature !== this._moduleId) this.onGuards();
        else if (tag === this.fightTag) this.capture();
      },
    );
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, (card) => {
      const isMeant = PlayerModule.Ins.isCardOf(card, this._canInfo.playerId, this._moduleId);
      if (isMeant) this.drawEnemies([...card.heroList], card.baseInfo?.fightCap ?? 0);
    });
    this.hear(FriendModule.Ins, FriendEventType.CAN_UPDATE, this.onCans);
    this._initEnermy();
  }

  /** The can may get another holder or disappear while the player chooses a team. */
  private onCans(): void {
    const { level, playerId } = this._canInfo;
    const current = FriendModule.Ins.findCan(this._ownerId, level);
    if (!current) this.close();
    else if (current.playerId !== playerId) {
      this._canInfo = current;
      this._initEnermy();
    }
  }

  /** Begins anew without the guards of another can, whose team may arrive while this screen is open. */
  private onGuards(): void {
    const uuids = [this._heroList, heroesFor(this._canInfo.level)].map((heroes) =>
      String(heroes.map(({ uuid }) => uuid)),
    );
    if (uuids[0] !== uuids[1]) this.updateView();
  }

  private get places(): Readonly<Record<string, number>> {
    return this.ui.formation.getCurFormationState().formation;
  }

  /** Starts with the main team, but for heroes who guard another can. */
  private _initFormation(): void {
    this._heroList = heroesFor(this._canInfo.level);
    const team = this._heroList.filter(({ pos }) => pos > 0);
    this.ui.formation.setData({
      uuid2PosMap: Object.fromEntries(team.map(({ uuid, pos }) => [uuid, pos])),
      tryHeroPutOn: (wish) => this.putOn(wish),
      tryHeroPutDown: (uuid) => this.ui.formation.confirmPutDown({ uuid, type: HeroPutDownType.Normal }),
      onHeroPutOn: () => this.onChange(),
      onHeroPutDown: () => this.onChange(),
      onHeroSwap: () => this.onChange(),
    });
  }

  private putOn(wish: Wish): void {
    if (!mayJoin(wish, this.places)) return;
    this.ui.formation.confirmPutOn({ uuid: wish.uuid, type: HeroPutOnType.Normal });
  }

  private onChange(): void {
    this._updateHeroList();
    this._getFightCap();
  }

  private _updateHeroList(isNew = false): void {
    const { places, ui } = this;
    const rows = ofProfession(this._heroList, professionOf(ui.filterTabBar)).map(
      (hero): FormationCandidate => {
        return {
          hero,
          formationPos: places[hero.uuid],
          field: ui.formation,
          onSelect: (entry) => ui.formation.operateHero(entry),
        };
      },
    );
    ui.heroList.setData(rows, { keepPlace: !isNew });
  }

  // --- both sides ---

  /** Has the server calculate the team's strength, by storing it as a team that is never used otherwise. */
  private _getFightCap(): void {
    const { places } = this;
    if (Object.keys(places).length) TeamFormationModule.Ins.changeModuleHeroList(Feature.ModuleTeam, places);
    else this.ui.leftPlate.show([], 0);
  }

  private drawOwnSide(): void {
    const team = TeamFormationModule.Ins.getTeamInfoByModuleId(Feature.ModuleTeam);
    const heroes = [...(team?.heroList ?? [])].flatMap(({ uuid }) => HeroModule.Ins.getHero(uuid) ?? []);
    this.ui.leftPlate.show(heroes, team?.fightCap ?? 0);
  }

  private _initEnermy(): void {
    const { ui, _canInfo, _moduleId } = this;
    const { playerId, level } = _canInfo;
    const isHeld = playerId > 0;
    this.fightTag = {};
    ui.enemyFormation.node.active = isHeld;
    ui.enemyFormation.setModelFlipX(true);
    ui.enemyFormation.setData({ uuid2PosMap: {} });
    ui.gp_noEnemy.active = !isHeld;
    ui.btn_capture.color = isHeld ? BTN_COLOR.YELLOW : BTN_COLOR.PURPLE;
    ui.btn_capture.string = isHeld ? i18n('开 战') : i18n('布 阵@can');
    ui.lb_captureTip.string = isHeld ? i18n('攻击占领者') : i18n('占领并布阵防守');
    const row = isHeld ? undefined : FriendCansLO.get(level);
    ui.rightPlate.show([], '???', row && { icon: ResPathUtils.getShuzhiPath(row.icon), name: row.name });
    if (!isHeld) return;
    PlayerModule.Ins.getPublicPlayerData(playerId, _moduleId, PLAYER_CACHE_TIME);
  }

  private drawEnemies(team: readonly Hero_GameDef_S2C[], fightCap: number): void {
    const heroes = new Map(team.map((hero) => [hero.uuid, hero]));
    this.ui.enemyFormation.setData({
      uuid2PosMap: Object.fromEntries(team.filter(({ pos }) => pos > 0).map(({ uuid, pos }) => [uuid, pos])),
      getHeroInfoFunc: (uuid) => heroes.get(uuid),
    });
    this.ui.rightPlate.show(team, fightCap);
  }

  // --- buttons ---

  private unfold(on: boolean): void {
    const { gp_middle, btn_extend } = this.ui;
    this._isExtend = on;
    const widget = gp_middle.getComponent(Widget);
    if (widget) widget.top = on ? UNFOLDED_TOP : FOLDED_TOP;
    btn_extend.string = on ? i18n('收 起') : i18n('展 开');
  }

  /** Stores the team, which guards the can from then on. The reply leads to `capture`. */
  private onBtnCaptureTap(): void {
    const { places, _moduleId, fightTag } = this;
    if (!Object.keys(places).length) {
      PopMgr.Ins.show(i18n('至少上阵一名英雄'));
      return;
    }
    TeamFormationModule.Ins.changeModuleHeroList(_moduleId, places, undefined, fightTag);
  }

  private capture(): void {
    FriendModule.Ins.takeCan(this._ownerId);
    UIMgr.Ins.close(FriendCanInfoPanel);
    this.close();
  }
}
