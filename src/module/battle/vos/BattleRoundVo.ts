import { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { SBattleRes_BattleDef_S2C, SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';

/** A round of a record, or one of the pieces in which the server sends it. */
export class BattleRoundVo {
  readonly roundNum: number;
  /** Index of the piece within the round. */
  readonly index: number;
  /** Number of results in all pieces of the round together. */
  readonly resNum: number;
  readonly beforeBattleRes: readonly BattleResVo[];
  readonly roundRes: readonly BattleResVo[];
  readonly afterBattleRes: readonly BattleResVo[];

  constructor(round: Partial<SBattleRound_BattleDef_S2C>, uuid: string) {
    const { roundNum = 0, index = 0, resNum = 0, beforeBattleRes, roundRes, afterBattleRes } = round;
    const convert = (list: Iterable<SBattleRes_BattleDef_S2C> = []) =>
      Array.from(list, (res) => new BattleResVo(res, uuid));
    this.roundNum = roundNum;
    this.index = index;
    this.resNum = resNum;
    this.beforeBattleRes = convert(beforeBattleRes);
    this.roundRes = convert(roundRes);
    this.afterBattleRes = convert(afterBattleRes);
  }

  /** Joins the pieces of a round. A turn may be split between two pieces. */
  static join(pieces: readonly BattleRoundVo[]): BattleRoundVo {
    const joined = (list: 'beforeBattleRes' | 'roundRes' | 'afterBattleRes') =>
      pieces.flatMap((piece) => piece[list]);
    const lists = {
      beforeBattleRes: joined('beforeBattleRes'),
      roundRes: joined('roundRes'),
      afterBattleRes: joined('afterBattleRes'),
    };
    return Object.assign(new BattleRoundVo({}, ''), pieces[0], lists);
  }

  get size(): number {
    return this.beforeBattleRes.length + this.roundRes.length + this.afterBattleRes.length;
  }

  /** Whether both are the same piece, sent twice. */
  equals(other: BattleRoundVo): boolean {
    const first = (piece: BattleRoundVo) =>
      (piece.beforeBattleRes[0] ?? piece.roundRes[0] ?? piece.afterBattleRes[0])?.idxID;
    return (
      this.roundNum === other.roundNum &&
      this.index === other.index &&
      this.size === other.size &&
      first(this) === first(other)
    );
  }
}
