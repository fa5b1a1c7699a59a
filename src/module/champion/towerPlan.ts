import { ChampionLO } from '#config/table/dungeons';
import { readJson } from '#runtime/readJson';

export const STOREY_HEIGHT = 232;
/** Free space above and below the tower's storeys. */
export const [TOP_MARGIN, BOTTOM_MARGIN] = [352, 232];
/** Horizontal distance from one tower to the next. */
export const TOWER_INTERVAL = 1080;

/** A storey of the tower: its roof, a floor, or the ground before its door. */
export interface FloorData {
  /** Row of the floor. The roof has that of the floor below it, the ground has none. */
  readonly cfg?: ChampionLO;
  readonly isTop?: boolean;
  readonly isBottom?: boolean;
}

export interface TowerRow {
  readonly floorData: FloorData;
  /** The storey of the next tower at the same height, while both towers are in sight. */
  readonly next?: FloorData;
  readonly alterOptiId: number;
}

/** Ids of a tower's first and last floor. */
export interface Tower {
  readonly first: number;
  readonly last: number;
}

const isTop = (floor: number) => readJson(ChampionLO.get(floor)?.achievementReward).length > 0;

/** The tower that a floor belongs to. Its last floor is one with a chest, or the last floor of all. */
export function towerOf(floor: number): Tower {
  let [first, last] = [floor, floor];
  while (ChampionLO.get(first - 1) && !isTop(first - 1)) first--;
  while (!isTop(last) && ChampionLO.get(last + 1)) last++;
  return { first, last };
}

/** The storeys of a tower, from the roof down to the ground. */
function storeysOf({ first, last }: Tower): FloorData[] {
  const floors = Array.from({ length: last - first + 1 }, (_, i) => ({ cfg: ChampionLO.get(last - i) }));
  return [{ cfg: ChampionLO.get(last), isTop: true }, ...floors, { isBottom: true }];
}

/** List rows that show a tower and, optionally, the next one beside it. Both stand on the same ground. */
export function rowsOf(tower: Tower, next?: Tower): TowerRow[] {
  const rows = storeysOf(tower);
  const nextStoreys = next ? storeysOf(next) : [];
  return rows.map((floorData, i) => {
    const height = rows.length - 1 - i;
    return { floorData, next: nextStoreys[nextStoreys.length - 1 - height], alterOptiId: height };
  });
}
