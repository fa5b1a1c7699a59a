import { SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { clock } from '#runtime/Clock';

/** How the rounds of a battle are sent. Tests change this to simulate a bad connection. */
export const delivery = {
  /** Seconds between messages. */
  gap: 0,
  /** Number of messages into which each round is split. */
  pieces: 1,
  /** Whether each message is sent twice. */
  isDoubled: false,
  /** Whether the messages after the first are sent in reverse order. */
  isReversed: false,
};

type Round = SBattleRound_BattleDef_S2C;

const lists = ['beforeBattleRes', 'roundRes', 'afterBattleRes'] as const;

/** Splits a round into pieces with about the same number of results. */
export function cut(round: Round, pieces: number): Round[] {
  const { roundNum, resNum } = round;
  const size = Math.max(1, Math.ceil(resNum / pieces));
  const cuts = Array.from({ length: Math.max(1, Math.ceil(resNum / size)) }, (_, i) =>
    Object.assign(new SBattleRound_BattleDef_S2C(), { roundNum, index: i + 1, resNum }),
  );
  let place = 0;
  for (const list of lists) {
    for (const result of round[list]) cuts[Math.floor(place++ / size)][list].add(result);
  }
  return cuts;
}

/**
 * Sends the rounds one after the other. `first` gets the first piece, to be sent with the battle's data: the client
 * needs it to begin. It gets none if the battle was decided without a round.
 */
export function deliver(
  rounds: readonly Round[],
  first: (...parts: Round[]) => void,
  next: (part: Round) => void,
): void {
  const { gap, pieces, isDoubled, isReversed } = delivery;
  const allPieces = rounds.flatMap((round) => cut(round, pieces));
  first(...allPieces.slice(0, 1));
  const parts = isDoubled ? allPieces.flatMap((part) => [part, part]).slice(1) : allPieces.slice(1);
  if (isReversed) parts.reverse();
  parts.forEach((part, i) => {
    if (gap) clock.after(gap * (i + 1), () => next(part));
    else next(part);
  });
}
