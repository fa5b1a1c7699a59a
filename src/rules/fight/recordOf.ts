import {
  SBattleBuff_BattleDef_S2C,
  SBattleEntityResult_BattleDef_S2C,
  SBattleRes_BattleDef_S2C,
  SBattleRound_BattleDef_S2C,
} from '#proxy/proto/BattleDefProto';
import type { Fight } from './Fight';
import { type BuffRecord, type FightResult, StepKind } from './types';

/** A whole fight as the protocol sends it. */
export interface FightRecord {
  /** `BattleOutcome` */
  readonly result: number;
  /** One message for each round. */
  readonly rounds: SBattleRound_BattleDef_S2C[];
  readonly entityResults: SBattleEntityResult_BattleDef_S2C[];
}

const lists = {
  [StepKind.RoundStart]: 'beforeBattleRes',
  [StepKind.Action]: 'roundRes',
  [StepKind.RoundEnd]: 'afterBattleRes',
} as const;

/** Plays a fight to its end and records it. */
export function recordOf(fight: Fight): FightRecord {
  const rounds: SBattleRound_BattleDef_S2C[] = [];
  for (let step = fight.next(); step; step = fight.next()) {
    const { kind, round: roundNum, results } = step;
    if (kind === StepKind.RoundStart) {
      rounds.push(Object.assign(new SBattleRound_BattleDef_S2C(), { roundNum, index: 1 }));
    }
    const round = rounds[rounds.length - 1];
    round[lists[kind]].addAll(results.map(resultMessage));
    round.resNum += results.length;
  }
  const entityResults = fight
    .totals()
    .map((totals) => Object.assign(new SBattleEntityResult_BattleDef_S2C(), totals));
  return { result: fight.result, rounds, entityResults };
}

function resultMessage({
  buffAdd,
  buffRemove,
  buffAccount,
  ...plain
}: FightResult): SBattleRes_BattleDef_S2C {
  const message = Object.assign(new SBattleRes_BattleDef_S2C(), plain);
  message.buffAdd.addAll(buffAdd.map(buffMessage));
  message.buffRemove.addAll(buffRemove);
  message.buffAccount.addAll(buffAccount.map(buffMessage));
  return message;
}

function buffMessage(buff: BuffRecord): SBattleBuff_BattleDef_S2C {
  return Object.assign(new SBattleBuff_BattleDef_S2C(), buff);
}
