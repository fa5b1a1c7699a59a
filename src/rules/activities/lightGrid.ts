import { pickAny } from '../draw/pick';
import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, list, type Read, record, whole } from './reading';

const config = columns(
  { beds: whole } /* number on each side */,
  any,
  any,
  { chests: list(columns({ flowers: whole }, { gifts })) },
  { prizes: list(gifts) } /* one for each line */,
  any,
  { price: gifts } /* of one try */,
  { tenPrice: gifts } /* of ten */,
);
const data = record({
  /** Numbers of the beds in bloom, from 1, row by row. */
  lightGrids: list(whole),
  /** Numbers of the complete lines. */
  edgeGrids: list(whole),
  /** Number of flowers since the activity began, and of those for which chests have been opened. */
  totalLights: whole,
  gotLights: whole,
});

type Chests = Read<typeof config>['chests'];
type Garden = Read<typeof data>;

/** Progress towards the chests, which begin anew after the last one. */
export function chestsOf(chests: Chests, { totalLights, gotLights }: Garden) {
  const top = Math.max(1, ...chests.map(({ flowers }) => flowers));
  const claimed = gotLights % top;
  return { top, claimed, progress: totalLights - gotLights + claimed };
}

/** The chests that can be opened, also those of later rounds. Their claim number is the total number of flowers. */
function* ready({ chests }: Read<typeof config>, garden: Garden): Generator<Due> {
  const { totalLights, gotLights } = garden;
  if (!chests.length) return;
  const { top } = chestsOf(chests, garden);
  for (let round = gotLights - (gotLights % top); round < totalLights; round += top) {
    for (const { flowers, gifts } of chests) {
      const mark = round + flowers;
      if (mark > gotLights && mark <= totalLights) yield [mark, gifts];
    }
  }
}

/** A garden of beds. Each complete line of flowers brings a prize, and numbers of flowers open chests. */
export const lightGrid = activityRule(config, data, ready);

// --- the board: the beds, and around them a frame in which the lines begin and end ---

/** Number of cells on each side of the board, including the frame. */
export const sideOf = (beds: number): number => beds + 2;
export const linesOf = (beds: number): number => 2 * beds + 2;

/** The cell of a bed, row by row from the upper left. */
export const cellOfBed = (bed: number, beds: number): number =>
  (Math.floor((bed - 1) / beds) + 1) * sideOf(beds) + ((bed - 1) % beds) + 1;

/** The cells of a line, from the figure at its beginning to its prize. Lines: rows, a diagonal, columns, a diagonal. */
export function cellsOfLine(line: number, beds: number): number[] {
  const side = sideOf(beds);
  const cell = (step: number): readonly [row: number, column: number] => {
    if (line <= beds) return [line, step];
    if (line === beds + 1) return [step, step];
    if (line === linesOf(beds)) return [step, side - 1 - step];
    return [step, linesOf(beds) - line];
  };
  return Array.from({ length: side }, (_, step) => {
    const [place, column] = cell(step);
    return place * side + column;
  });
}

export function completeLines(lights: readonly number[], beds: number): number[] {
  const lit = new Set(lights.map((bed) => cellOfBed(bed, beds)));
  const all = Array.from({ length: linesOf(beds) }, (_, i) => i + 1);
  return all.filter((line) =>
    cellsOfLine(line, beds)
      .slice(1, -1)
      .every((cell) => lit.has(cell)),
  );
}

/** Draws the bed for one try: any bed, or if `isSure`, one without a flower. */
export function drawBed(lights: readonly number[], isSure: boolean, beds: number, luck: number): number {
  const all = Array.from({ length: beds ** 2 }, (_, i) => i + 1);
  const choice = isSure ? all.filter((bed) => !lights.includes(bed)) : all;
  return pickAny(choice, luck);
}
