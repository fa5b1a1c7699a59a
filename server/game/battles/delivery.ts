import { SBattleRound_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { clock } from '#runtime/Clock';

/** How the rounds of a battle travel. Whoever tries the client out may make it hard for it. */
export const delivery = {
  /** Milliseconds from one message to the next. */
  gap: 0,
  /** Each round comes in so many pieces. */
  pieces: 1,
  isDoubled: false,
  /** The last round comes first. */
  isReversed: false,
};

type Round = SBattleRound_BattleDef_S2C;

const lists = ['beforeBattleRes', 'roundRes', 'afterBattleRes'] as const;

/** A round cut into pieces with about as many results each. */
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
 * Sends the rounds one after the other. `first` takes the beginning, so that no battle is told without any round; only
 * one that was decided before it began has none.
 */
export function deliver(
  rounds: readonly Round[],
  first: (...parts: Round[]) => void,
  next: (part: Round) => void,
): void {
  const { gap, pieces, isDoubled, isReversed } = delivery;
  const all = rounds.flatMap((round) => cut(round, pieces));
  first(...all.slice(0, 1));
  const parts = isDoubled ? all.flatMap((part) => [part, part]).slice(1) : all.slice(1);
  if (isReversed) parts.reverse();
  parts.forEach((part, i) => {
    if (gap) clock.after(gap * (i + 1), () => next(part));
    else next(part);
  });
}
