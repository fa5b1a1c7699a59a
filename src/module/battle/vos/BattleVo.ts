import { BattleAIMode } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { ConfigMgr } from '#framework/service/ConfigMgr';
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
let escapes = 0;

/** A battle as the server has sent it, and how it is to be played. */
export class BattleVo {
  readonly uuid: string;
  readonly battleType: number;
  /** `BattleOutcome`, for those who attack; 0: still to be fought. */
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
  /** By their numbers, the pieces of a round in their order. */
  readonly rounds: BattleRoundVo[] = [];
  /** Of the parameters with which its mode wants it shown; 0: none. */
  clientKey: number;
  readonly isValid = true;
  /** How it is played: as it was sent, unless its mode lets the client fight. */
  aiMode = BattleAIMode.NONE;
  maxRound: number;
  /** Who looks at it; 0: nobody who is known. */
  watchPlayerID = 0;
  /** So many rounds, from the first, are there as a whole. */
  dataIntegrityRound = 0;
  isIntegrity = false;
  /** Whom its mode adds to the field. */
  readonly aiEntitys = new List<BattleEntityData>();
  /** By entity: the lives at the end of the battle. */
  readonly entityLifeResult = new Dictionary<number, number>();
  /** Its mode will show it, or shows it. */
  isAwaited = false;
  /** It has been shown, or is being shown. */
  isStarted = false;
  /** Played to its end, skipped or left: how it went is no secret any more. */
  isSeen = false;
  private isRewarded = false;

  /** Teams, results, type and outcome are enough where only those are looked at. */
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
    this.maxRound = ConfigMgr.Ins.getConstValue('BattleRound') || MAX_ROUND;
  }

  /** Whether the server has decided it, and the client only shows what it has told. */
  get isReplayed(): boolean {
    return this.aiMode === BattleAIMode.NONE;
  }

  /** Takes what has come of the rounds, in whatever order. A piece that comes again is left out. */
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

  /** A round, once all its pieces are there. */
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
