import { constNumber } from '#config/constants';
import { BattleAIMode } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type {
  SBattleEntityResult_BattleDef_S2C,
  SBattleRound_BattleDef_S2C,
  SBattleTeam_BattleDef_S2C,
} from '#proxy/proto/BattleDefProto';
import type { SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { BattleRoundVo } from './BattleRoundVo';

const MAX_ROUND = 15;
/** Number of records without an id, which get one here. */
let escapes = 0;

/** A battle's record from the server, and the state of its playing. */
export class BattleVo {
  readonly uuid: string;
  readonly battleType: number;
  /** `BattleOutcome` for the attackers; 0 until the battle has been fought. */
  result: number;
  readonly teams: readonly SBattleTeam_BattleDef_S2C[];
  readonly clientReward: SBattleInfoP_Battle_S2C['clientReward'];
  readonly hurt: number;
  readonly star: number;
  readonly entityResults: readonly SBattleEntityResult_BattleDef_S2C[];
  readonly normalRewards: SBattleInfoP_Battle_S2C['normalRewards'];
  readonly extRewards: SBattleInfoP_Battle_S2C['extRewards'];
  readonly escaped: boolean;
  readonly totalRound: number;
  /** Pieces of rounds, sorted by round and index. */
  readonly rounds: BattleRoundVo[] = [];
  /** Key of the battle's `BattleCustomParamsVo` in `BattleModule`; 0 for none. */
  clientKey: number;
  readonly isValid = true;
  /** What the client simulates: with `NONE` nothing, as it only replays the record. */
  aiMode = BattleAIMode.NONE;
  maxRound: number;
  /** Id of the watching player; 0 if unknown. */
  watchPlayerID = 0;
  /** Number of rounds, from the first on, that have arrived completely. */
  dataIntegrityRound = 0;
  isIntegrity = false;
  /** Entities that the mode adds to the field. */
  readonly aiEntitys = new List<BattleEntityData>();
  /** Life at the end of the battle, by entity. */
  readonly entityLifeResult = new Dictionary<number, number>();
  /** True if the mode shows the battle, or is about to. */
  isAwaited = false;
  /** True once the battle has been started on a screen. */
  isStarted = false;
  /** True once the player knows the outcome: the battle was watched to its end, skipped or left. */
  isSeen = false;
  /** True once the player has closed the battle and its result. */
  isClosed = false;
  private isRewarded = false;

  /** Teams, results, type and outcome are enough for screens that show only those. */
  constructor(record: Partial<SBattleInfoP_Battle_S2C>) {
    const { battleInfo } = record;
    this.uuid = battleInfo?.uuid || `escaped${clock.now()}_${++escapes}`;
    this.battleType = record.battleType ?? 0;
    this.result = record.result ?? 0;
    this.teams = [...(record.teams ?? [])];
    for (const team of this.teams) team.entities ??= new List();
    this.clientReward = record.clientReward;
    this.hurt = record.hurt ?? 0;
    this.star = record.star ?? 0;
    this.entityResults = [...(record.entityResults ?? [])];
    this.normalRewards = record.normalRewards;
    this.extRewards = record.extRewards;
    this.escaped = record.escaped ?? false;
    this.totalRound = battleInfo?.totalRound ?? 0;
    this.clientKey = record.clientKey ?? 0;
    this.mergeRound(battleInfo?.rounds);
    this.maxRound = constNumber('BattleRound', MAX_ROUND);
  }

  /** Whether the client only replays the server's record. */
  get isReplayed(): boolean {
    return this.aiMode === BattleAIMode.NONE;
  }

  /** Adds pieces of rounds, in any order. Pieces that arrive twice are ignored. */
  mergeRound(rounds: Iterable<SBattleRound_BattleDef_S2C> = []): void {
    for (const round of rounds) {
      const piece = new BattleRoundVo(round, this.uuid);
      if (!this.rounds.some((other) => other.equals(piece))) this.rounds.push(piece);
    }
    this.rounds.sort((a, b) => a.roundNum - b.roundNum || a.index - b.index);
    this.checkDataIntegrity();
  }

  checkDataIntegrity(): void {
    while (this.dataIntegrityRound < this.totalRound && this.getRound(this.dataIntegrityRound + 1)) {
      this.dataIntegrityRound++;
    }
    this.isIntegrity = this.dataIntegrityRound === this.totalRound;
  }

  /** A round, once all its pieces have arrived. */
  getRound(roundNum: number): BattleRoundVo | undefined {
    const pieces = this.rounds.filter((piece) => piece.roundNum === roundNum);
    const size = pieces.reduce((sum, piece) => sum + piece.size, 0);
    const isWhole = pieces.length > 0 && pieces.every(({ resNum }) => resNum <= size);
    return isWhole ? BattleRoundVo.join(pieces) : undefined;
  }

  markHandleRewarded(): void {
    this.isRewarded = true;
  }

  isRewadHanled(): boolean {
    return this.isRewarded;
  }

  reset(): void {}
}
