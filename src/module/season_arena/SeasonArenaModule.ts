import { constAmounts } from '#config/constants';
import type { CreepLO } from '#config/table/CreepLO';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { fightMode } from '#module/battle/fightMode';
import { RESOURCE_BAR_WAY_CONFIG } from '#module/common/ResourceBarConfig';
import { ownPlace } from '#module/entrance/openInfo';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RankingType } from '#proxy/proto/RankingProto';
import type {
  BattleExtInfo_SeasonArena_S2C,
  ChalPlayer_SeasonArena_S2C,
  SeasonArenaInfo_SeasonArena_S2C,
} from '#proxy/proto/SeasonArenaProto';
import { SeasonArenaProxy } from '#proxy/proxy/SeasonArenaProxy';
import { BaseModule } from '#runtime/BaseModule';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { ArenaFights } from './ArenaFights';
import { seasonNews } from './arenaHours';
import { CreepsByHero } from './CreepsByHero';
import { hearSeasonArenaServer } from './hearSeasonArenaServer';
import { type SeasonArenaEvents, SeasonArenaType } from './SeasonArenaType';
import { SeasonArenaMainView } from './views';

export { SeasonArenaType };

const BATTLE_TYPE = BattleType.EBattleTypeSeasonArena;

const mode = fightMode({
  feature: Feature.SeasonArena,
  screen: SeasonArenaMainView,
  battles: {
    [BATTLE_TYPE]: { name: '赛季竞技场', later: (battle) => SeasonArenaModule.Ins.fights.takeBattle(battle) },
  },
  dots: { [NoticeType.seasonArena]: () => SeasonArenaModule.Ins.checkSeasonArenaRed() },
  entrance: () => ({ ...seasonNews(), ...ownPlace(RankingType.RankingTypeSeasonArenaDaily) }),
  ask: (args) => {
    SeasonArenaModule.Ins.askForInfo();
    // If the answer gets lost, the server has drawn new opponents all the same, so the request must be repeated.
    SeasonArenaProxy.Ins.RefreshRequest(args);
  },
});

/** The arena of the player's own server: rank, opponents and past fights. */
@OpensWith(Feature.SeasonArena, SeasonArenaProxy)
export class SeasonArenaModule extends BaseModule<SeasonArenaEvents> {
  static get Ins(): SeasonArenaModule {
    return single(SeasonArenaModule);
  }

  readonly fights = new ArenaFights<BattleExtInfo_SeasonArena_S2C>(mode, BATTLE_TYPE);
  private readonly creeps = new CreepsByHero();
  private _info: SeasonArenaInfo_SeasonArena_S2C | undefined;
  private _chalList: readonly ChalPlayer_SeasonArena_S2C[] = [];
  private _records: readonly BattleRecord_GameDef_S2C[] = [];

  override onLoad(): void {
    hearSeasonArenaServer(this, (tell) => mode.afterFight(tell));
  }

  override onEnterGame(): void {
    if (!this.costLoader) this.log('找不到竞技场挑战消耗配置！！！');
  }

  override onExitGame(): void {
    this._info = undefined;
    this._chalList = [];
    this._records = [];
    this.fights.clear();
    this.creeps.clear();
  }

  get info(): SeasonArenaInfo_SeasonArena_S2C | undefined {
    return this._info;
  }
  set info(value: SeasonArenaInfo_SeasonArena_S2C | undefined) {
    this._info = value;
    NoticeMgr.Ins.updateNotice(NoticeType.seasonArena);
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypeSeasonArenaDaily);
    this.dispatchEvent(SeasonArenaType.InfoUpdate);
  }

  /** Opponents whom the player may challenge. */
  get chalList(): readonly ChalPlayer_SeasonArena_S2C[] {
    return this._chalList;
  }
  set chalList(value: Iterable<ChalPlayer_SeasonArena_S2C>) {
    this._chalList = [...value];
    this.dispatchEvent(SeasonArenaType.ChalListUpdate);
  }

  get records(): readonly BattleRecord_GameDef_S2C[] {
    return this._records;
  }
  set records(value: Iterable<BattleRecord_GameDef_S2C>) {
    this._records = [...value];
    this.dispatchEvent(SeasonArenaType.RecordsUpdate);
  }

  /** Changes of both players' points by the last fight. */
  get extInfo(): BattleExtInfo_SeasonArena_S2C | undefined {
    return this.fights.points;
  }
  set extInfo(value: BattleExtInfo_SeasonArena_S2C | undefined) {
    this.fights.takePoints(value);
  }

  /** Whether the player skips the fights, so that only their results show. */
  get isSkipBatle(): boolean {
    return this.fights.isSkipped;
  }
  set isSkipBatle(value: boolean) {
    this.fights.isSkipped = value;
  }

  /** Whether a request is pending, or a fight that the player hasn't watched yet. */
  get fighting(): boolean {
    return mode.isBusy;
  }

  /** Whether the red dot is on: until the day's first fight. */
  checkSeasonArenaRed(): boolean {
    return this._info !== undefined && this._info.dailyCount < 1;
  }

  /** The thing that a fight costs. */
  get costLoader() {
    const [cost] = constAmounts('SeasonArenaChallengeCosts');
    return cost && EntityDataLoader.Ins.getDataLoader(cost);
  }

  getCreepCfg(): ReadonlyMap<number, CreepLO> {
    return this.creeps.get();
  }

  // --- requests ---

  /** Requests the player's record again: a challenge by another player may have changed it. */
  askForInfo(): void {
    SeasonArenaProxy.Ins.GetSeasonArenaInfoRequest([]);
  }

  /** Requests other opponents, and the player's record, which fights of other players change. */
  refresh(): void {
    mode.request((args) => {
      this.askForInfo();
      SeasonArenaProxy.Ins.RefreshRequest(args);
    });
  }

  /** Returns whether the player can pay for a fight. If not, offers to buy what is missing. */
  canPay(): boolean {
    const { costLoader } = this;
    if (!costLoader || costLoader.hasNum >= 1) return true;
    RESOURCE_BAR_WAY_CONFIG[costLoader.type]?.[costLoader.code]?.openWay?.();
    return false;
  }

  challenge(targetId: number): void {
    if (this.canPay())
      this.fights.challenge((args) => SeasonArenaProxy.Ins.ChallengeRequest({ targetId }, args));
  }

  askForRecords(): void {
    SeasonArenaProxy.Ins.GetBattleRecordRequest([]);
  }
}
