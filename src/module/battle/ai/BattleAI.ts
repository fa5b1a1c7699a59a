import { BaseComponent } from '#extension/components/BaseComponent';
import { BattleAIMode, BattleWinWay } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { Attr } from '#proxy/proto/BattleProto';
import { Fight, seedOf } from '#rules/fight/index';
import type { IBattleAgency, IBattleAIListener, MulDamageInfo } from './agency';
import { BattleAIMainLoop, land } from './BattleAIMainLoop';
import { BattleAIMode2MainLoop } from './BattleAIMode2MainLoop';
import { BattleAIUtils } from './BattleAIUtils';
import { BattleAIWorldData, type TorchCmd } from './BattleAIWorldData';
import { torchFakeAttack } from './torch';

/** Real seconds between two steps. */
const STEP_INTERVAL = 0.1;
/** Minimum seconds between two shots of the torch, in the battle's time. */
const MIN_TORCH_INTERVAL = 0.1;
/** Real seconds without progress after which a battle counts as stuck. */
const STALL_TIMEOUT = 20;

/** Fights the battles of the adventure on the client, by the same rules as the server. */
export class BattleAI extends BaseComponent implements IBattleAIListener {
  readonly world = new BattleAIWorldData();
  private timeScale = 1;
  private isRunning = false;
  /** Seconds since the last step and since the torch's last shot, in the battle's time. */
  private sinceStep = 0;
  private sinceShot = 0;
  private torchInterval = MIN_TORCH_INTERVAL;
  private isAuto = false;
  private mode = BattleAIMode.NONE;
  private stallTimeLeft = STALL_TIMEOUT;
  private progress = '';
  private isValidBattle = true;

  /** False once a battle has got stuck. */
  get battleValid(): boolean {
    return this.isValidBattle;
  }

  addEntity(entity: BattleEntityData): void {
    this.world.entites.add(entity.entityId, entity);
    this.world.isEnd = false;
  }

  /** Creates the simulation. Call it after all entities have been added. */
  init(agency: IBattleAgency, mode: BattleAIMode, uuid: string, maxRound: number, battleType = 0): void {
    const { world } = this;
    this.mode = mode;
    Object.assign(world, { agency, uuid, maxRound });
    world.winWay = mode === BattleAIMode.GUIDE ? BattleWinWay.Guide : BattleWinWay.Normal;
    world.fight = new Fight({
      seed: seedOf(uuid),
      maxRound,
      battleType,
      fighters: world.entites.getValues().map((entity) => BattleAIUtils.createAIEntityByData(entity)),
      isGuide: world.winWay === BattleWinWay.Guide,
    });
  }

  play(): void {
    this.isRunning = true;
    // Time that passed before the battle doesn't count.
    this.sinceStep = 0;
    this.stallTimeLeft = STALL_TIMEOUT * this.timeScale;
  }

  stop(): void {
    this.isRunning = false;
  }

  reset(): void {
    this.world.clear();
    this.sinceStep = 0;
    this.isRunning = false;
    this.isValidBattle = true;
  }

  clear(): void {
    this.reset();
  }

  /** Simulates the rest without showing it. Returns the outcome, or 0 if only the player's taps can win. */
  fightOut(): number {
    const { fight, entites } = this.world;
    const result = fight?.run() ?? 0;
    if (result) for (const [id, entity] of entites) entity.life = fight?.find(id)?.life ?? entity.life;
    return result;
  }

  /** Life in the simulation, which may be ahead of the field. */
  lifeOf(id: number): number | undefined {
    return this.world.fight?.find(id)?.life;
  }

  override update(dt: number): void {
    const seconds = dt * this.timeScale;
    const { world } = this;
    this.sinceShot += seconds;
    this.sinceStep += seconds;
    if (this.isRunning && !world.isEnd && this.mode === BattleAIMode.NORMAL) this.watchProgress(seconds);
    try {
      if (this.isAuto) this.shoot({});
      if (!this.isRunning || world.isEnd || this.sinceStep <= STEP_INTERVAL * this.timeScale) return;
      const passed = this.sinceStep;
      this.sinceStep = 0;
      if (this.mode === BattleAIMode.ONLY_TORCH) BattleAIMode2MainLoop.procress(world);
      else BattleAIMainLoop.procress(world, passed);
    } catch (error) {
      this.logError('错误', error);
    }
  }

  setTimeScale(scale: number): void {
    this.timeScale = scale;
  }

  getTimeScale(): number {
    return this.timeScale;
  }

  // --- the torch ---

  attack(pos: NonNullable<TorchCmd['pos']>): void {
    this.shoot({ pos });
  }

  autoAttack(on: boolean): void {
    if (on !== this.isAuto) this.world.lastTorchCmd = undefined;
    this.isAuto = on;
  }

  setTorchInterval(interval: number): void {
    this.torchInterval = Math.max(interval, MIN_TORCH_INTERVAL);
  }

  resetEntityInitAttr(id: number, type: Attr, value: number): void {
    this.world.fight?.setAttribute(id, type, value);
  }

  // --- called by the blackboard ---

  onExecuteRes(result: BattleResVo): void {
    if (this.mode === BattleAIMode.NORMAL || this.mode === BattleAIMode.GUIDE) land(this.world, result);
  }

  /** During a replay the simulation only learns who is alive. */
  onExecuteResFor2({ entityId, baseResVo: { life }, isSham }: BattleResVo): void {
    if (this.mode !== BattleAIMode.ONLY_TORCH || isSham) return;
    const fighter = this.world.fight?.find(entityId);
    if (fighter && life > 0 !== fighter.lives) fighter.life = Math.max(0, life);
  }

  onSkillPlayDone(sourceId: number, skillId: number): void {
    this.world.waitSkills.remove(BattleAIUtils.getSkillDoingKey(sourceId, skillId));
  }

  onSetMulDamageInfo(effectId: number, info: MulDamageInfo): void {
    this.world.mulDamageConfig.set(effectId, info);
  }

  /** Fires the torch. A shot before the interval has passed is dropped. */
  private shoot(command: TorchCmd): void {
    if (this.sinceShot <= this.torchInterval) return;
    this.sinceShot = 0;
    if (this.isRunning && !this.world.isEnd) this.world.cmd.add(command);
    else torchFakeAttack(this.world, command.pos);
  }

  private watchProgress(seconds: number): void {
    this.stallTimeLeft -= seconds;
    if (this.stallTimeLeft >= 0) return;
    this.stallTimeLeft = STALL_TIMEOUT * this.timeScale;
    const { uuid, round, doList } = this.world;
    const progress = `${uuid}_${round}_${doList.length}`;
    this.isValidBattle = progress !== this.progress;
    this.progress = progress;
  }
}
