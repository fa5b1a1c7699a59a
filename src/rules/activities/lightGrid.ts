import { pickAny } from '../draw/pick';
import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, list, type Read, record, whole } from './reading';

const config = columns(
  { beds: whole } /* on a side */,
  any,
  any,
  { chests: list(columns({ flowers: whole }, { gifts })) },
  { prizes: list(gifts) } /* of the lines, by their numbers */,
  any,
  { price: gifts } /* of one try */,
  { tenPrice: gifts } /* of ten */,
);
const data = record({
  /** Beds in bloom, from 1, row by row. */
  lightGrids: list(whole),
  /** Lines that are complete. */
  edgeGrids: list(whole),
  /** Flowers since the activity began, and how many of them chests have been opened for. */
  totalLights: whole,
  gotLights: whole,
});

type Chests = Read<typeof config>['chests'];
type Garden = Read<typeof data>;

/** How far the chests are: they begin anew after the last one. */
export function chestsOf(chests: Chests, { totalLights, gotLights }: Garden) {
  const top = Math.max(1, ...chests.map(({ flowers }) => flowers));
  const claimed = gotLights % top;
  return { top, claimed, progress: totalLights - gotLights + claimed };
}

/** Every chest whose flowers bloom, also those of the rounds after this one. Their numbers are the flowers in all. */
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

/** A garden of beds. Whole lines of flowers bring a prize each, and their number opens chests. */
export const lightGrid = activityRule(config, data, ready);

// --- the board: the beds, and around them a frame in which the lines begin and end ---

/** Of the board, with its frame. */
export const sideOf = (beds: number): number => beds + 2;
export const linesOf = (beds: number): number => 2 * beds + 2;

/** The cell of a bed, row by row from the upper left. */
export const cellOfBed = (bed: number, beds: number): number =>
  (Math.floor((bed - 1) / beds) + 1) * sideOf(beds) + ((bed - 1) % beds) + 1;

/** The cells of a line, from who waits at its beginning to its prize: rows, one diagonal, columns, the other. */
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

/** One try falls on any bed; after one that was in bloom already, on a bare one for certain. */
export function drawBed(lights: readonly number[], isSure: boolean, beds: number, luck: number): number {
  const all = Array.from({ length: beds ** 2 }, (_, i) => i + 1);
  const choice = isSure ? all.filter((bed) => !lights.includes(bed)) : all;
  return pickAny(choice, luck);
}
