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

/** State of the battle on the screen. */
export class BattleData {
  round = 0;
  maxRound = 0;
  /** `BattleType` */
  battleType = 0;
  uuid = '';
  /** Name in the boss bar. */
  boosName = '';
  /** Icon in the boss bar. */
  bossIcon = '';
  /** Hint in the boss bar. */
  bossTips = '';

  set(other: Readonly<BattleData>): void {
    Object.assign(this, other);
  }

  reset(): void {
    Object.assign(this, new BattleData());
  }
}

/** The player who is shown as the leader of a team. */
export interface TeamLeader {
  readonly playerId: number;
  readonly name: string;
  readonly avatar: string;
  readonly level: number;
}

export class BattleTeamData {
  playerId = 0;
  name = '';
  /** Path of the leader's portrait. */
  avatar = '';
  /** `BattleSide` */
  camp = 0;
  level = 0;
  fightCap = 0;
  /** Life of all heroes in the team together. */
  sumHp = 0;
  sumMaxHp = 0;
  sumAnger = 0;
  sumMaxAnger = 0;
  posType = BattleCampPosType.None;

  initWidthPlayerInfo({ playerId, name, avatar, level }: TeamLeader): void {
    Object.assign(this, { playerId, name, avatar, level });
  }

  /** Recalculates the sums over the team's heroes. */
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
  /** The table row that says how the buff is shown, if there is one. */
  readonly config: BuffResLO | undefined;

  constructor({ xId = 0, value = 0, type = 0 }: { xId?: number; value?: number; type?: number }) {
    this.xId = xId;
    this.value = value;
    this.type = type;
    this.config = BuffResLO.get(type);
    if (!this.config) BattleLog.logError('BuffData', 'buff.type没有配置', type);
  }
}

/** The screen's copy of a fighter on the field. */
export class BattleEntityData {
  /** Side and place: 1105 is the attackers' fifth fighter. */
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
  /** Current position. `initPos` is the place in the line-up, to which the fighter returns. */
  pos: Position = { x: 0, y: 0, z: 0 };
  initPos: Position = { x: 0, y: 0, z: 0 };
  direction = DirectionType.Front;
  visible = true;
  /** Whether the fighter is on the field. False while it is still to be summoned. */
  active = true;
  /** Whether the fighter takes part at the moment. */
  enable = true;
  /** Created by the client only. */
  isFake = false;
  isDead = false;
  heroRace = 0;
  model = '';
  modelScale = 1;
  isModelMulTex = true;
  skinType = 0;
  exitWay = BattleExpressionDyingType.Normal;
  /** Time at which the torch goes out, in server seconds. */
  endTime = 0;
  updateFlag: number = BattleUpdateFlowFlag.ALL;
  /** `idxID` of the newest applied result. */
  _resIndex = 0;
  /** `idxID` of the result that revived the fighter. */
  _revivedBy = 0;
}

/** A hero in a line-up. */
export interface FormationUnit {
  readonly code: number;
  /** Place in the line-up, starting at 0. */
  readonly pos: number;
  readonly level: number;
}

export class BattelFormationData {
  readonly list: FormationUnit[] = [];
}
