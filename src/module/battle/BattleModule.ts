import { GameMgr } from '#core/manager/GameMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { engine } from '#engine/Engine';
import { RequestGate } from '#extension/socket/RequestGate';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  BattleType,
  type SBattleInfoP_Battle_S2C,
  type SBattleResultP_Battle_S2C,
} from '#proxy/proto/BattleProto';
import { BattleProxy } from '#proxy/proxy/BattleProxy';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { PosUtils } from '#runtime/PosUtils';
import { single } from '#runtime/single';
import { type BattleEvents, BattleModuleEventType } from './BattleModuleEventType';
import { BattleMgr } from './driver/BattleMgr';
import type { BattleRuntime } from './driver/BattleRuntime';
import { setOwnBattleTypes } from './ownBattleTypes';
import { BattleCacheVo } from './vos/BattleCacheVo';
import type { BattleCustomParamsVo } from './vos/BattleCustomParamsVo';
import type { BattleModuleConfig } from './vos/BattleModuleConfig';
import { BattleVo } from './vos/BattleVo';

export { BattleModuleEventType };

const CACHE_KEY = 'BattleCacheVo';

/** Stores every battle from its record's arrival to its end, and how each mode shows its battles. */
@MVCRegister
export class BattleModule extends BaseModule<BattleEvents> {
  static get Ins(): BattleModule {
    return single(BattleModule);
  }

  /** The speed that the player has chosen, for all battles with a speed button. */
  speed = 1;
  /** In order of arrival. */
  private readonly _battleQueue = new List<BattleVo>();
  private readonly _customParams = new Dictionary<number, BattleCustomParamsVo>();
  /** The last key given by `cacheCustomParams`; keys are never reused. */
  private _customUUID = 0;
  private readonly _runtimes = new Dictionary<number, BattleRuntime>();
  private readonly _configs = new Dictionary<number, BattleModuleConfig>();
  /** Battle types whose modes show their own results. */
  private readonly _defaultResultView = new Dictionary<number, boolean>();
  private _cache = new BattleCacheVo();
  private readonly replaying = new RequestGate();

  get cacheVo(): BattleCacheVo {
    return this._cache;
  }

  get battles(): readonly BattleVo[] {
    return [...this._battleQueue];
  }

  override onLoad(): void {
    this.loadCacheData();
    GameMgr.Ins.beforeRestart.push(() => BattleMgr.Ins.leaveGame());
    BattleProxy.Ins.listen('SBattleInfoP', (_, [record]) => this.addNewBattle(record));
    BattleProxy.Ins.listen('SBattleResultP', (_, [packet]) => this.addBattleRes(packet));
  }

  override onEnterGame(): void {
    BattleMgr.Ins.init(engine.root);
    SkillBTDataLoader.Ins.loadConfig(BattlePathUtils.getSkillConfigPath());
    setOwnBattleTypes(this);
  }

  override onExitGame(): void {
    this.speed = 1;
    this.clearReuntimes();
    this.clearConfigs();
    SkillBTDataLoader.Ins.clear();
    BattleEffectPool.clear();
    PosUtils.clear();
    this._customParams.clear();
    this._battleQueue.clear();
    this._defaultResultView.clear();
    this.clearCacheData();
  }

  // --- records ---

  addNewBattle(record: Partial<SBattleInfoP_Battle_S2C>): void {
    this.log('接收战报:addNewBattle', record);
    const battle = new BattleVo(record);
    battle.watchPlayerID = PlayerModule.Ins.playerInfo?.playerId ?? 0;
    this._battleQueue.add(battle);
    this.dispatchEvent(BattleModuleEventType.ReceiveNewBattle, battle.uuid);
  }

  addBattleRes(packet: Partial<SBattleResultP_Battle_S2C>): void {
    this.log('接收战报:addBattleRes', packet);
    const { battleInfo } = packet;
    const battle = battleInfo && this.getBattleByUUID(battleInfo.uuid);
    if (!battle) return;
    battle.mergeRound(battleInfo.rounds);
    this.dispatchEvent(BattleModuleEventType.ReciveRepoetRes, battle.uuid);
  }

  getBattleByUUID(uuid: string): BattleVo | undefined {
    return this._battleQueue.find((battle) => battle.uuid === uuid);
  }

  /** Tells the modes once that the player has closed a battle: after its result, or before seeing it. */
  closeBattle(battle: BattleVo): void {
    if (battle.isClosed) return;
    battle.isClosed = true;
    this.dispatchEvent(BattleModuleEventType.BattleViewClose, battle);
  }

  removeBattle(uuid: string): void {
    const battle = this.getBattleByUUID(uuid);
    if (!battle) return;
    this._battleQueue.remove(battle);
    if (battle.clientKey) this._customParams.remove(battle.clientKey);
  }

  // --- how battles are shown ---

  /** Returns the key to set as the record's `clientKey`. */
  cacheCustomParams(params: BattleCustomParamsVo): number;
  cacheCustomParams(params: BattleCustomParamsVo | undefined): number | undefined;
  cacheCustomParams(params: BattleCustomParamsVo | undefined): number | undefined {
    if (!params) return undefined;
    this._customParams.add(++this._customUUID, params);
    return this._customUUID;
  }

  getCustomParamsByBattleUUID(uuid: string): BattleCustomParamsVo | undefined {
    const key = this.getBattleByUUID(uuid)?.clientKey;
    return key ? this._customParams.get(key) : undefined;
  }

  setConfig(type: number, config: BattleModuleConfig): void {
    this._configs.add(type, config);
  }

  getConfig(type: number): BattleModuleConfig | undefined {
    return this._configs.get(type);
  }

  removeConfig(type: number): void {
    this._configs.remove(type);
  }

  clearConfigs(): void {
    this._configs.clear();
  }

  /** With `flag`, the mode shows its own result on the event `CustomResultView`. */
  setDefaultResultView(type: number, flag: boolean): void {
    this._defaultResultView.add(type, flag);
  }

  checkIsUseCustomResultViewByBattleType(type: number): boolean {
    return this._defaultResultView.get(type) ?? false;
  }

  // --- runtimes ---

  setRuntime(type: number, runtime: BattleRuntime): void {
    this._runtimes.add(type, runtime);
  }

  getRuntime(type: number): BattleRuntime | undefined {
    return this._runtimes.get(type);
  }

  get runtimes(): readonly BattleRuntime[] {
    return this._runtimes.getValues();
  }

  clearReuntimes(): void {
    const { runtimes } = this;
    this._runtimes.clear();
    for (const runtime of runtimes) runtime.destory();
  }

  // --- requests ---

  /** A friendly fight with another player. */
  challengePlayer(playerId: number): void {
    BattleProxy.Ins.ChallengePlayerRequest({ playerId }, []);
  }

  /** Requests the record of a past battle, which arrives like a new one. Does nothing until the last replay has ended. */
  playBack(uuid: string): void {
    if (this._battleQueue.some(({ battleType }) => battleType === BattleType.EBattleTypeBattleBack)) return;
    this.replaying.ask((args) => BattleProxy.Ins.BattlePlayBackRequest({ uuids: List.of(uuid) }, args));
  }

  // --- the player's cache on the device ---

  override loadCacheData(): void {
    this._cache = Object.assign(new BattleCacheVo(), UserCacheMgr.Ins.getData<BattleCacheVo>(CACHE_KEY));
  }

  override saveCacheData(): void {
    UserCacheMgr.Ins.saveData(CACHE_KEY, this._cache);
  }

  override clearCacheData(): void {
    this._cache = new BattleCacheVo();
  }
}
