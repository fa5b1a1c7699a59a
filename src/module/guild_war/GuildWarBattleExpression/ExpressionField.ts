import { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { Hearing } from '#runtime/Hearing';
import { LogMgr } from '#runtime/LogMgr';
import type { Battlefield } from '../battlefield/Battlefield';
import type { Team } from '../battlefield/EntityVos';
import { CrystalPos } from '../battlefield/GuildWarBattleMgr';
import { TowerEntity } from '../battlefield/TowerEntity';
import { TROOP_SCALE, Troop } from '../battlefield/Troop';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import {
  GuildTowerType,
  GuildWarTowerPos,
  ROUTES,
  RouteMap2Name,
  type RouteType,
  GuildWarBattleStatus as Status,
} from '../types/GuildWarType';
import { GuildWarBattleStartView } from '../views';
import { isFoughtOut, warNow } from '../WarTimes';
import type { GuildWarBattleExpression, ModelScreen } from './GuildWarBattleExpression';
import { HIDDEN_POSITION } from './GuildWarBattleExpressionFighting';
import { GuildWarBattleExpressionMgr } from './GuildWarBattleExpressionMgr';

type Point = readonly [x: number, y: number];

const ModelNum = 6;
const TEAMS = [0, 1] as const;
const SIDES = ['l', 'r'] as const;
/** Key of the camps' crystals in `towers`, where the other keys are roads. */
const CRYSTALS = 0;
/** Seconds from the end of the last road to that of the battle, if other roads had ended before the screen opened. */
const END_DELAY = 4;
const createNode = (name = '') => new Node(name);

/** Field of `GuildWarMainView`: six troops play the fights and write the state of each road to the store. */
export class ExpressionField implements Battlefield, ModelScreen {
  /** Troops by slot; slots 1 to 3 are the opponent's. */
  readonly models: Record<number, Troop> = {};
  private readonly towers = new Map<RouteType | typeof CRYSTALS, readonly TowerEntity[]>();
  private readonly hearing = new Hearing(this);
  private readonly timers = this.hearing.timers;
  private exprStore: GuildWarBattleExpression[] = [];
  /** The field has to be drawn anew from the store. */
  private isStale = true;

  /** `onWarOver` is called once the whole battle has been shown. */
  constructor(private readonly onWarOver: () => void) {}

  init(root: Node): void {
    const [towerLayer, modelLayer] = [root.find('tower_layer'), root.find('model_layer')];
    if (!towerLayer || !modelLayer) return;
    this.towers.set(CRYSTALS, this.addTowers(towerLayer, 'shuijin', GuildTowerType.Highland, CrystalPos));
    for (const route of ROUTES) {
      const towers = this.addTowers(
        ...([towerLayer, RouteMap2Name[route], GuildTowerType.Normal, GuildWarTowerPos[route]] as const),
      );
      this.towers.set(route, towers);
    }
    for (let slot = 1; slot <= ModelNum; slot++) {
      const team: Team = slot > ModelNum / 2 ? 0 : 1;
      const node = new Node(`model_0${slot}`);
      node.setScale(team ? -TROOP_SCALE : TROOP_SCALE, TROOP_SCALE);
      modelLayer.addChild(node);
      this.models[slot] = new Troop(node, `model/XB_0${slot}/XB_0${slot}`, team);
    }
  }

  addEvents(): void {
    this.hearing.hear(GuildWarModule.Ins, GuildWarEventType.GuildWarStatusUpdate, this.followPhase);
  }

  removeEvents(): void {
    this.hearing.end();
    this.stop();
    this.isStale = true;
  }

  dispose(): void {
    this.hearing.end();
    this.stop();
    for (const towers of this.towers.values()) for (const tower of towers) tower.dispose();
    this.towers.clear();
  }

  mainLoop(): void {
    const store = GuildWarModule.Ins;
    const { status } = store.getCurPhaseInfoByTime(warNow());
    if (this.isStale) this.restore(status);
    if (status !== WarPhase.Battle || this.isStale) return;
    for (const record of store.myRecords) {
      const route = record.index as RouteType;
      if (store.battleStatus.get(route) !== Status.Fighting || !isFoughtOut(record)) continue;
      LogMgr.log(`${route}路战斗结束`);
      this.playExpression(Status.FightEnd, route);
      store.battleStatus.set(route, Status.FightEnd);
      this.showTowers(route, record.result, Status.FightEnd);
    }
    this.checkEnd();
  }

  private addTowers(
    layer: Node,
    name: string,
    towerType: GuildTowerType,
    places: readonly [Point, Point],
  ): TowerEntity[] {
    return TEAMS.map((team) => {
      const [x, y] = places[team];
      const tower = new TowerEntity();
      const vo = { name: `ta_${name}_${SIDES[team]}`, x, y, team, towerType, effOffsetY: 60 };
      tower.init(layer, { ...vo, status: Status.Waiting, isWin: true }, { createNode });
      return tower;
    });
  }

  private stop(): void {
    this.timers.stop(this.allRouteOver);
    for (const expression of this.exprStore) expression.clear();
    this.exprStore = [];
  }

  private playExpression(status: Status.Start | Status.Fighting | Status.FightEnd, route?: RouteType): void {
    const expression = GuildWarBattleExpressionMgr.Ins.getExpress(status);
    this.exprStore.push(expression);
    expression.play(this, route);
  }

  private followPhase(_before: WarPhase, now: WarPhase): void {
    if (now !== WarPhase.Battle) {
      this.restore(now);
      return;
    }
    this.stop();
    LogMgr.log('公会战斗开始');
    for (const route of ROUTES) {
      GuildWarModule.Ins.battleStatus.set(route, Status.Start);
      this.playExpression(Status.Start, route);
    }
    UIMgr.Ins.open(GuildWarBattleStartView, UILayerType.View);
  }

  /** Draws the current state without animations. It is tried again each second while a battle's records are missing. */
  private restore(phase: WarPhase): void {
    const myRecords = phase < WarPhase.Battle ? [] : GuildWarModule.Ins.myRecords;
    const isBattle = phase === WarPhase.Battle;
    this.stop();
    this.isStale = isBattle && !myRecords.length;
    for (const { node } of Object.values(this.models)) node.setPosition(HIDDEN_POSITION.x, HIDDEN_POSITION.y);
    for (const key of this.towers.keys()) this.showTowers(key, undefined, Status.Waiting);
    if (!myRecords.length) return;
    if (isBattle) this.playExpression(Status.Fighting);
    const over = myRecords.filter(isFoughtOut);
    for (const { index, result } of over) this.showTowers(index as RouteType, result, Status.Over);
    if (over.length === myRecords.length) this.showCrystals(Status.Over);
  }

  /** Ends the battle once no road is fighting. If all roads are `Waiting`, its end has been shown before. */
  private checkEnd(): void {
    const statuses = ROUTES.map((route) => GuildWarModule.Ins.battleStatus.get(route));
    const count = (wanted: Status) => statuses.filter((status) => status === wanted).length;
    const [over, waiting] = [count(Status.Over), count(Status.Waiting)];
    if (this.timers.has(this.allRouteOver) || !over || over + waiting < ROUTES.length) return;
    this.timers.after(waiting ? END_DELAY : 0, this.allRouteOver);
  }

  private allRouteOver(): void {
    const store = GuildWarModule.Ins;
    if (!store.getMyGuildBattleInfo()) return;
    this.showCrystals(Status.FightEnd);
    for (const route of ROUTES) store.battleStatus.set(route, Status.Waiting);
    this.onWarOver();
  }

  private showCrystals(status: Status): void {
    this.showTowers(CRYSTALS, GuildWarModule.Ins.getMyGuildBattleInfo()?.result, status);
  }

  private showTowers(key: RouteType | typeof CRYSTALS, result: number | undefined, status: Status): void {
    for (const tower of this.towers.get(key) ?? []) {
      tower.vo.isWin =
        result !== [BattleOutcome.EBattleResultLose, BattleOutcome.EBattleResultWin][tower.vo.team];
      tower.setState(status, true);
    }
  }
}
