import { BuffResLO } from '#config/table/skills';
import type { Position } from '#runtime/PosUtils';
import { BattleExpressionDyingType } from '../effect/BattleExpressionDyingType';
import { BattleLog } from '../effect/BattleLog';
import { DirectionType } from '../effect/DirectionType';
import {
  BATTLE_NORMAL_SCALE,
  BattleCampPosType,
  BattleEntityType,
  BattleUpdateFlowFlag,
} from './BattleClientDef';

/** How the battle on the screen stands. */
export class BattleData {
  round = 0;
  maxRound = 0;
  /** `BattleType` */
  battleType = 0;
  uuid = '';
  /** Of the boss bar. */
  boosName = '';
  bossIcon = '';
  bossTips = '';

  set(other: Readonly<BattleData>): void {
    Object.assign(this, other);
  }

  reset(): void {
    Object.assign(this, new BattleData());
  }
}

/** What a team's head shows of the player who leads it. */
export interface TeamLeader {
  readonly playerId: number;
  readonly name: string;
  readonly avatar: string;
  readonly level: number;
}

export class BattleTeamData {
  playerId = 0;
  name = '';
  /** Path of its leader's picture. */
  avatar = '';
  /** `BattleSide` */
  camp = 0;
  level = 0;
  fightCap = 0;
  /** Of its heroes together. */
  sumHp = 0;
  sumMaxHp = 0;
  sumAnger = 0;
  sumMaxAnger = 0;
  posType = BattleCampPosType.None;

  initWidthPlayerInfo({ playerId, name, avatar, level }: TeamLeader): void {
    Object.assign(this, { playerId, name, avatar, level });
  }

  /** Adds up how its heroes stand. */
  sumUp(entities: readonly BattleEntityData[]): void {
    let [life, lifeMax, anger, angerMax] = [0, 0, 0, 0];
    for (const entity of entities) {
      if (entity.camp !== this.camp || entity.entityType !== BattleEntityType.HERO || !entity.active)
        continue;
      life += Math.max(0, entity.life);
      lifeMax += entity.lifeMax;
      anger += entity.anger;
      angerMax += entity.angerMax;
    }
    this.sumHp = life;
    this.sumMaxHp = lifeMax;
    this.sumAnger = anger;
    this.sumMaxAnger = angerMax;
  }
}

export class BuffData {
  readonly xId: number;
  readonly value: number;
  /** `BuffKind` */
  readonly type: number;
  /** How it is shown; nothing when the tables don't know it. */
  readonly config: BuffResLO | undefined;

  constructor({ xId = 0, value = 0, type = 0 }: { xId?: number; value?: number; type?: number }) {
    this.xId = xId;
    this.value = value;
    this.type = type;
    this.config = BuffResLO.get(type);
    if (!this.config) BattleLog.logError('BuffData', 'buff.type没有配置', type);
  }
}

/** Somebody on the field, as the screen knows him. */
export class BattleEntityData {
  /** Side and place: 1105 is the fifth of those who attack. */
  entityId = 0;
  entityType = BattleEntityType.HERO;
  /** `FighterKind` */
  type = 0;
  playerId = 0;
  /** Row of `HeroLO`, or the torch's turret. */
  code = 0;
  camp = 0;
  campPosType = BattleCampPosType.None;
  level = 0;
  sectionLevel = 0;
  life = 0;
  lifeMax = 0;
  anger = 0;
  angerMax = 0;
  shield = 0;
  /** JSON: the attributes by their numbers. */
  attr = '';
  ext: object | string = {};
  dermaCode = 0;
  buffs: BuffData[] = [];
  skillLst: number[] = [];
  scale = BATTLE_NORMAL_SCALE;
  /** Where he is now, and where he belongs. */
  pos: Position = { x: 0, y: 0, z: 0 };
  initPos: Position = { x: 0, y: 0, z: 0 };
  direction = DirectionType.Front;
  visible = true;
  /** On the field; somebody who is still to be called isn't. */
  active = true;
  /** Takes part. */
  enable = true;
  /** Made by the client. */
  isFake = false;
  isDead = false;
  heroRace = 0;
  model = '';
  modelScale = 1;
  isModelMulTex = true;
  skinType = 0;
  exitWay = BattleExpressionDyingType.Normal;
  /** When the torch goes out, in server seconds. */
  endTime = 0;
  updateFlag: number = BattleUpdateFlowFlag.ALL;
  /** `idxID` of the newest result that he bears. */
  _resIndex = 0;
  /** That of the result that brought him back to life. */
  _revivedBy = 0;
}

/** One of a line-up. */
export interface FormationUnit {
  readonly code: number;
  /** From 0. */
  readonly pos: number;
  readonly level: number;
}

export class BattelFormationData {
  readonly list: FormationUnit[] = [];
}
