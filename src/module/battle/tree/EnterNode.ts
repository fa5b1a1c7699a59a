import { FightSound } from '#extension/audio/AudioConfig';
import {
  BattleEnterSceneType,
  BattleEntityType,
  BattleCampPosType as Side,
} from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { OUTSIDE } from '#framework/battle/data/places';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import type { Position } from '#runtime/PosUtils';
import { sideSign } from '../utils/sideSign';
import { BattleNode } from './BattleNode';
import { MARCH_TIME, March } from './March';

enum Way {
  Stand,
  Run,
  Fall,
  /** From one place on the field to another. */
  Walk,
}

interface Coming {
  readonly entity: BattleEntityData;
  readonly way: Way;
  /** Where he is on the way, seen from his place. */
  readonly x: number;
  readonly y: number;
  /** Seconds until he sets out. */
  begin: number;
  isThere: boolean;
}

const times = { [Way.Stand]: 0, [Way.Run]: 0.7, [Way.Fall]: 0.5, [Way.Walk]: 0.6 } as const;
const eases = {
  [Way.Stand]: EaseUtils.GetEaseFun(EaseType.Linear),
  [Way.Run]: EaseUtils.GetEaseFun(EaseType.OutQuad),
  [Way.Fall]: EaseUtils.GetEaseFun(EaseType.InQuad),
  [Way.Walk]: EaseUtils.GetEaseFun(EaseType.InOutSine),
} as const;
/** Between two who come in the same way. */
const GAP = 0.08;
/** From how far they come. */
const ASIDE = 520;
const ABOVE = 760;
const LANDING_SHAKE = [0.3, 10, 3, 1.5] as const;
/** Nearer to his place than this, somebody stands on it. */
const AT_HOME = 1;

const {
  Normal,
  LeftStand_RightMove,
  LeftStand_RightDown,
  LeftMove_RightDown,
  LeftMove_RightStand,
  LeftMove_RightMove,
} = BattleEnterSceneType;
/** How those on the left and those on the right come. */
const ways: Readonly<Record<BattleEnterSceneType, readonly [left: Way, right: Way]>> = {
  [Normal]: [Way.Run, Way.Run],
  [LeftStand_RightMove]: [Way.Stand, Way.Run],
  [LeftMove_RightDown]: [Way.Run, Way.Fall],
  [LeftMove_RightStand]: [Way.Run, Way.Stand],
  [LeftMove_RightMove]: [Way.Run, Way.Run],
  [LeftStand_RightDown]: [Way.Stand, Way.Fall],
};
const { CrystalTower, Crystal } = BattleExpressionDyingType;

export interface EnterInfo {
  readonly allEntity: readonly number[];
  readonly enterType: BattleEnterSceneType;
  /** Those who come from above can wait there, and come by themselves later. Without it everybody comes. */
  readonly only?: 'ground' | 'sky';
}

/** Brings everybody to his place. Who stands there from the last round marches on to meet the others. */
export class EnterNode extends BattleNode {
  private readonly coming: Coming[] = [];
  private march: March | undefined;
  private passed = 0;
  private hasLanded = false;
  private readonly at: Position = { x: 0, y: 0, z: 0 };

  constructor(private readonly info: EnterInfo) {
    super();
  }

  protected override onBegin(): void {
    const { blackboard, info } = this;
    const staying: number[] = [];
    for (const id of info.allEntity) {
      const entity = blackboard.getEntityData(id);
      if (!entity || entity.life <= 0) continue;
      const way = wayOf(entity, info.enterType);
      if (info.only && (info.only === 'sky') !== (way === Way.Fall)) continue;
      if (way === Way.Run && isAtHome(entity)) staying.push(id);
      else this.add(entity, this.isNew(entity) ? Way.Run : way);
    }
    for (const helper of blackboard.entityDatas.getValues()) {
      const isHere = helper.entityType === BattleEntityType.SUMMONER && helper.pos.x > OUTSIDE;
      if (isHere && !isAtHome(helper)) this.add(helper, Way.Walk);
    }
    if (staying.length) this.march = new March(blackboard, staying);
    this.setOut();
  }

  protected override onAdvance(dt: number): number {
    const { march, coming } = this;
    this.passed += dt;
    march?.goTo(this.passed);
    let rest = march ? this.passed - MARCH_TIME : dt;
    for (const one of coming) if (!one.isThere) rest = Math.min(rest, this.bring(one));
    return rest < 0 ? GOES_ON : Math.min(rest, dt);
  }

  /** Whatever ends it, nobody is left outside, and the land stands still. */
  protected override onEnd(isFinished: boolean): void {
    this.march?.end();
    if (isFinished) for (const { entity, isThere } of this.coming) if (!isThere) this.land(entity);
  }

  private add(entity: BattleEntityData, way: Way): void {
    const { pos, initPos, campPosType } = entity;
    const [x, y] = {
      [Way.Stand]: [0, 0],
      [Way.Run]: [-sideSign(campPosType) * ASIDE, 0],
      [Way.Fall]: [0, ABOVE],
      [Way.Walk]: [pos.x - initPos.x, pos.y - initPos.y],
    }[way];
    this.coming.push({ entity, way, x, y, begin: 0, isThere: false });
  }

  /** He joins a team that stands there from the last battle. */
  private isNew(entity: BattleEntityData): boolean {
    const { hud } = this.blackboard;
    return (
      entity.campPosType === Side.Left && hud?.hasPlayed === true && !isRooted(entity) && !isAtHome(entity)
    );
  }

  /** One after another, so that the last arrives no sooner than the march ends. */
  private setOut(): void {
    const { blackboard, march, coming } = this;
    const count = new Map<string, number>();
    for (const one of coming) {
      const line = `${one.entity.campPosType} ${one.way}`;
      const place = count.get(line) ?? 0;
      count.set(line, place + 1);
      one.begin = one.way === Way.Stand ? 0 : GAP * place;
      if (isOnFoot(one)) blackboard.setEntityMoveSpeed(one.entity.entityId, 1);
    }
    if (!march) return;
    const last = Math.max(0, ...coming.map(({ begin, way }) => begin + times[way]));
    for (const one of coming) if (one.way !== Way.Stand) one.begin += Math.max(0, MARCH_TIME - last);
  }

  /** Answers how many seconds ago he has arrived. */
  private bring(one: Coming): number {
    const { march, passed, at } = this;
    const { entity, way, begin } = one;
    // What is rooted in the ground comes with it.
    const isCarried = way === Way.Stand && march !== undefined && entity.campPosType === Side.Right;
    const end = isCarried ? MARCH_TIME : begin + times[way];
    one.isThere = passed >= end;
    if (one.isThere) {
      this.land(entity);
      if (isOnFoot(one)) this.blackboard.setEntityMoveSpeed(entity.entityId, 0);
      if (way === Way.Fall) this.shake(entity);
    } else {
      const left = isCarried ? 0 : 1 - eases[way](Math.max(0, passed - begin) / times[way]);
      at.x = entity.initPos.x + one.x * left + (isCarried ? march.ahead : 0);
      at.y = entity.initPos.y + one.y * left;
      this.blackboard.setEntityPos(entity.entityId, at);
    }
    return passed - end;
  }

  private land({ entityId, initPos }: BattleEntityData): void {
    this.blackboard.setEntityPos(entityId, initPos);
  }

  /** The first who comes down is the heaviest. */
  private shake({ initPos: { x, y } }: BattleEntityData): void {
    const { blackboard } = this;
    const dust = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath('puff'));
    dust.position = { x, y };
    blackboard.effectMgr?.removeEffect(blackboard.effectMgr.addEffect(dust));
    if (this.hasLanded) return;
    this.hasLanded = true;
    blackboard.shakeCamera(...LANDING_SHAKE);
    blackboard.playSound(FightSound.Land);
  }
}

const isOnFoot = ({ way }: Coming) => way === Way.Run || way === Way.Walk;

const isRooted = ({ entityId, exitWay }: BattleEntityData) =>
  exitWay === CrystalTower || exitWay === Crystal || entityId % 100 >= 97;

function wayOf(entity: BattleEntityData, enterType: BattleEnterSceneType): Way {
  if (isRooted(entity)) return Way.Stand;
  const [left, right] = ways[enterType] ?? ways[Normal];
  return entity.campPosType === Side.Left ? left : right;
}

function isAtHome({ pos, initPos }: BattleEntityData): boolean {
  return Math.hypot(pos.x - initPos.x, pos.y - initPos.y) < AT_HOME;
}
