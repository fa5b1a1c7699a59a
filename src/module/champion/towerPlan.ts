import { ChampionLO } from '#config/table/dungeons';
import { readJson } from '#runtime/readJson';

/** Height of a storey, and what is free above and below all of them. */
export const STOREY = 232;
export const [ABOVE, BELOW] = [352, 232];
/** From one tower to the next. */
export const NEXT_TOWER = 1080;

/** What a row of the tower is: its roof, a floor, or the ground before its door. */
export interface FloorData {
  /** The floor; of the roof the one below it, and none on the ground. */
  readonly cfg?: ChampionLO;
  readonly isTop?: boolean;
  readonly isBottom?: boolean;
}

export interface TowerRow {
  readonly floorData: FloorData;
  /** The same height of the next tower, while both are in sight. */
  readonly next?: FloorData;
  readonly alterOptiId: number;
}

/** A tower's first and last floor. */
export interface Tower {
  readonly first: number;
  readonly last: number;
}

const isTop = (floor: number) => readJson(ChampionLO.get(floor)?.achievementReward).length > 0;

/** The tower that a floor belongs to. It ends with a chest, or with the last floor that there is. */
export function towerOf(floor: number): Tower {
  let [first, last] = [floor, floor];
  while (ChampionLO.get(first - 1) && !isTop(first - 1)) first--;
  while (!isTop(last) && ChampionLO.get(last + 1)) last++;
  return { first, last };
}

/** From the roof down to the ground. */
function floorsOf({ first, last }: Tower): FloorData[] {
  const floors = Array.from({ length: last - first + 1 }, (_, i) => ({ cfg: ChampionLO.get(last - i) }));
  return [{ cfg: ChampionLO.get(last), isTop: true }, ...floors, { isBottom: true }];
}

/** The rows of a tower, beside the next one if that is in sight. Both stand on the same ground. */
export function rowsOf(tower: Tower, next?: Tower): TowerRow[] {
  const rows = floorsOf(tower);
  const others = next ? floorsOf(next) : [];
  return rows.map((floorData, i) => {
    const height = rows.length - 1 - i;
    return { floorData, next: others[others.length - 1 - height], alterOptiId: height };
  });
}
