import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import type { StatusInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { Hearing } from '#runtime/Hearing';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import {
  GuildTowerType,
  GuildWarOverCache,
  GuildWarStartViewShowTime,
  GuildWarTowerPos,
  ROUTES,
  RouteMap2Name,
  RouteType,
  GuildWarBattleStatus as Status,
  GuildWarEntityWithdrawType as Withdraw,
} from '../types/GuildWarType';
import { GuildWarBattleStartView } from '../views';
import { warNow } from '../WarTimes';
import type { Battlefield } from './Battlefield';
import type { Team } from './EntityVos';
import { SoldierEntity } from './SoldierEntity';
import { TowerEntity } from './TowerEntity';

const { EBattleResultWin: WON, EBattleResultLose: LOST } = BattleOutcome;
const TEAMS = [0, 1] as const;
const SIDES = ['l', 'r'] as const;
export const CrystalPos = [
  [-278, -251],
  [274, 217],
] as const;
/** Key of the camps' crystals in `towerStore`, where the other keys are roads. */
const CRYSTALS = 0;
/** Height of the effects above a tower's foot. */
const EFFECT_HEIGHT = 60;

const MODELS: Readonly<Record<RouteType, readonly [own: string, theirs: string]>> = {
  [RouteType.Top]: ['model/XB_05/XB_05', 'model/XB_02/XB_02'],
  [RouteType.Mid]: ['model/XB_06/XB_06', 'model/XB_03/XB_03'],
  [RouteType.Bot]: ['model/XB_04/XB_04', 'model/XB_01/XB_01'],
};

/** Whether our tower or crystal and the opponent's still stand: both do after a draw, or if the result is unknown. */
const standing = (result: number | undefined) => [result !== LOST, result !== WON] as const;

/** The animated field: soldiers, towers and crystals follow the phases and the fights on the roads. */
export class GuildWarBattleMgr implements Battlefield {
  /** Soldiers by road: ours, then the opponent's. */
  private readonly soldierStore = new Map<RouteType, readonly SoldierEntity[]>();
  private readonly towerStore = new Map<RouteType | typeof CRYSTALS, readonly TowerEntity[]>();
  private readonly hearing = new Hearing(this);
  private curPhaseInfo: StatusInfo_GuildWar_S2C | undefined;
  /** The field has missed events while the screen was closed, and has to be drawn anew. */
  private isStale = true;

  init(root: Node): void {
    const [towerLayer, modelLayer] = [root.find('tower_layer'), root.find('model_layer')];
    if (!towerLayer || !modelLayer) return;
    const addTowers = (key: RouteType | typeof CRYSTALS, name: string, places: typeof CrystalPos) => {
      const towerType = key === CRYSTALS ? GuildTowerType.Highland : GuildTowerType.Normal;
      const towers = TEAMS.map((team) => {
        const [x, y] = places[team];
        const tower = new TowerEntity();
        const vo = { name: `${name}_${SIDES[team]}`, x, y, team, towerType, effOffsetY: EFFECT_HEIGHT };
        tower.init(towerLayer, { ...vo, status: Status.Waiting, isWin: true }, this);
        return tower;
      });
      this.towerStore.set(key, towers);
    };
    addTowers(CRYSTALS, 'crystal', CrystalPos);
    for (const route of ROUTES) {
      addTowers(route, `tower_${RouteMap2Name[route]}`, GuildWarTowerPos[route] as typeof CrystalPos);
      this.soldierStore.set(
        route,
        TEAMS.map((team) => this.addSoldier(modelLayer, route, team)),
      );
    }
  }

  addEvents(): void {
    this.hearing.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.followPhase);
  }

  removeEvents(): void {
    this.hearing.end();
    this.isStale = true;
  }

  /** Once a second while the screen is open. */
  mainLoop(): void {
    if (this.isStale) this.restore();
    const store = GuildWarModule.Ins;
    if (store.getCurPhaseInfoByTime(warNow()).status !== WarPhase.Battle) return;
    let isDecided = true;
    for (const route of ROUTES) {
      const status = store.getRouteStatueByRouteIndex(route);
      const soldiers = this.fightersOn(route);
      const allAt = (wanted: Status) => soldiers.every(({ vo }) => vo.status === wanted);
      if (status === Status.FightEnd && allAt(Status.Fighting)) this.endRoute(route);
      // The records arrived after the battle had begun.
      else if (status > Status.Waiting && allAt(Status.Waiting) && this.isBattle)
        this.showRoute(route, status);
      if (status <= Status.Fighting) isDecided = false;
    }
    if (isDecided && this.isBattle) this.endWar();
  }

  createNode(name = '', anchorX = 0.5, anchorY = 0.5): Node {
    const node = new Node(name);
    node.setAnchor(anchorX, anchorY);
    return node;
  }

  dispose(): void {
    this.hearing.end();
    for (const store of [this.soldierStore, this.towerStore]) {
      for (const entities of store.values()) for (const entity of entities) entity.dispose();
      store.clear();
    }
  }

  private get isBattle(): boolean {
    return this.curPhaseInfo?.status === WarPhase.Battle;
  }

  private addSoldier(layer: Node, route: RouteType, team: Team): SoldierEntity {
    const soldier = new SoldierEntity();
    const vo = {
      name: `model_${RouteMap2Name[route]}_${SIDES[team]}`,
      modelRes: MODELS[route][team],
      route,
      team,
      isFlipX: team === 1,
      x: 0,
      y: 0,
      status: Status.Waiting,
      isWin: true,
      withdraw: Withdraw.None,
    };
    soldier.init(layer, vo, this);
    return soldier;
  }

  /** The soldiers on a road; only ours if the guild has no opponent. */
  private fightersOn(route: RouteType): readonly SoldierEntity[] {
    const soldiers = this.soldierStore.get(route) ?? [];
    return GuildWarModule.Ins.opponent ? soldiers : soldiers.slice(0, 1);
  }

  private followPhase(_before: WarPhase, now: WarPhase): void {
    this.curPhaseInfo = GuildWarModule.Ins.getCurPhaseInfo();
    const isLate = warNow() - this.curPhaseInfo.startDt > GuildWarStartViewShowTime;
    // If the beginning was missed, the fight is shown in its current state.
    if (now === WarPhase.Battle && isLate) {
      this.restore();
      return;
    }
    const status = now === WarPhase.Battle ? Status.Start : Status.Waiting;
    for (const route of ROUTES) for (const soldier of this.fightersOn(route)) soldier.setState(status);
    for (const towers of this.towerStore.values()) for (const tower of towers) tower.setState(status);
    if (now === WarPhase.Battle) UIMgr.Ins.open(GuildWarBattleStartView, UILayerType.View);
  }

  /** Draws the current state without animations. Outside the battle phase the soldiers rest. */
  private restore(): void {
    const store = GuildWarModule.Ins;
    this.isStale = false;
    this.curPhaseInfo = store.getCurPhaseInfo();
    const statuses = ROUTES.map((route) =>
      this.isBattle ? store.getRouteStatueByRouteIndex(route) : Status.Waiting,
    );
    for (const soldiers of this.soldierStore.values())
      for (const soldier of soldiers) soldier.setState(Status.Waiting, true);
    for (const [i, route] of ROUTES.entries()) this.showRoute(route, statuses[i]);
    const isDecided = statuses.every((status) => status > Status.Fighting);
    this.showCrystals(isDecided ? Status.Over : this.isBattle ? Status.Fighting : Status.Waiting);
  }

  private resultOf(route: RouteType): number | undefined {
    return GuildWarModule.Ins.getRouteBattleRecordByRouteIndex(route)?.result;
  }

  /** Draws a road. A fight that has ended goes straight to its final state. */
  private showRoute(route: RouteType, known: Status): void {
    const status = known === Status.FightEnd ? Status.Over : known;
    const result = this.resultOf(route);
    for (const soldier of this.fightersOn(route)) {
      soldier.vo.isWin = result === (soldier.vo.team ? LOST : WON);
      soldier.setState(status, true);
    }
    this.showTowers(route, result, status);
  }

  /** Plays the end of a road: the winners run on, the losers and their tower fall; after a draw both troops fly off. */
  private endRoute(route: RouteType): void {
    const result = this.resultOf(route);
    for (const soldier of this.fightersOn(route)) {
      const { vo } = soldier;
      vo.isWin = result === (vo.team ? LOST : WON);
      vo.withdraw = vo.isWin ? Withdraw.Advance : Withdraw.FlyAway;
      soldier.setState(Status.FightEnd);
    }
    this.showTowers(route, result, Status.FightEnd);
  }

  /** Plays the end of the battle, once even if the player returns to the screen. */
  private endWar(): void {
    const startDt = this.curPhaseInfo?.startDt;
    const isSeen = UserCacheMgr.Ins.getData<{ startDt: number }>(GuildWarOverCache)?.startDt === startDt;
    const isShown = this.towerStore.get(CRYSTALS)?.every(({ vo }) => vo.status > Status.Fighting);
    if (isSeen && isShown) return;
    this.showCrystals(isSeen ? Status.Over : Status.FightEnd);
    if (isSeen) return;
    UserCacheMgr.Ins.saveData(GuildWarOverCache, { startDt });
    GuildWarModule.Ins.dispatchEvent(GuildWarEventType.GuildWarOver);
  }

  private showCrystals(status: Status): void {
    this.showTowers(CRYSTALS, GuildWarModule.Ins.getMyGuildBattleInfo()?.result, status);
  }

  private showTowers(key: RouteType | typeof CRYSTALS, result: number | undefined, status: Status): void {
    const stands = standing(result);
    for (const tower of this.towerStore.get(key) ?? []) {
      tower.vo.isWin = stands[tower.vo.team];
      tower.setState(status, true);
    }
  }
}
