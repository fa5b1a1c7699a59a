import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { UpdateMgr } from '#runtime/UpdateMgr';
import type { GuildWarBattleStatus } from '../types/GuildWarType';
import { BaseGuildWarEntity } from './BaseGuildWarEntity';
import type { SoldierEntityVo } from './EntityVos';
import type { GuildWarBattleMgr } from './GuildWarBattleMgr';
import { SoldierFSM } from './SoldierFSM';
import { FlyTime } from './soldierPlaces';
import { TROOP_SCALE as SCALE, Troop } from './Troop';

/** Units per second. */
const MoveSpeed = 140;

/** A guild's soldier on a road, with a troop. */
export class SoldierEntity extends BaseGuildWarEntity<SoldierEntityVo> {
  protected readonly fsm = new SoldierFSM();
  private troop!: Troop;
  private way: Readonly<Point>[] = [];
  private onArrived: (() => void) | undefined;
  private motion: Tween<Node> | undefined;

  init(layer: Node, vo: SoldierEntityVo, manager: GuildWarBattleMgr): void {
    const root = manager.createNode(vo.name);
    root.setScale(vo.isFlipX ? -SCALE : SCALE, SCALE);
    this.troop = new Troop(root, vo.modelRes, vo.team);
    this.place(root, layer, vo);
  }

  get layer(): Node | undefined {
    return this.root.parent;
  }

  set isSeen(value: boolean) {
    this.root.active = value;
  }

  playAction(action: ROLE_ACTION): void {
    this.troop.play(action);
  }

  standAt({ x, y }: Readonly<Point>): void {
    Object.assign(this.vo, { x, y });
    this.updatePosition();
  }

  wait(seconds: number, onDone: () => void): void {
    this.motion = tween(this.root).delay(seconds).call(onDone).start();
  }

  /** Walks along the points. Without points, `onDone` isn't called. */
  moveTo(points: readonly Readonly<Point>[], onDone?: () => void): void {
    this.way = [...points];
    if (!this.way.length) return;
    this.onArrived = onDone;
    UpdateMgr.addLateUpdateHandler(this);
  }

  onLateUpdate(dt: number): void {
    const { vo } = this;
    let step = MoveSpeed * dt;
    for (let next = this.way[0]; next; next = this.way[0]) {
      const [x, y] = [next.x - vo.x, next.y - vo.y];
      const distance = Math.hypot(x, y);
      if (distance > step) {
        vo.x += (x / distance) * step;
        vo.y += (y / distance) * step;
        break;
      }
      Object.assign(vo, { x: next.x, y: next.y });
      step -= distance;
      this.way.shift();
    }
    this.updatePosition();
    if (!this.way.length) this.stopMove();
  }

  /** Ends the walk and calls its callback. */
  stopMove(): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.way = [];
    const done = this.onArrived;
    this.onArrived = undefined;
    done?.();
  }

  /** Knocks the soldier and the troop off the field. */
  flyTo({ x, y }: Readonly<Point>, onDone: () => void): void {
    const onStep = (progress: number) => this.troop.scatter(progress);
    this.motion = tween(this.root).to(FlyTime, { x, y }, { onStep }).call(onDone).start();
  }

  protected override enter(status: GuildWarBattleStatus): void {
    this.fsm.setState(status, this);
  }

  protected override halt(): void {
    this.onArrived = undefined;
    this.stopMove();
    this.motion?.stop();
    this.root.active = true;
    this.troop.gather();
  }
}
