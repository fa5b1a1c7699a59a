import { AbyssMazeLO } from '#config/table/dungeons';
import { MazeGrid, MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { MailType } from '#proxy/proto/MailProto';
import { mazeDays } from '#rules/maze/days';
import { type Cell, isA, minesAround } from '#rules/maze/layer';
import { readJson } from '#runtime/readJson';
import { dayOf, weekdayOf } from '../days';
import { formNow } from '../heroes/fewerStars';
import type { Player } from '../Player';
import { part } from '../part';
import { sendGifts } from '../world/index';
import type { MazeHero } from './heroes';

const own = part(
  'AbyssMaze',
  () => ({
    /** First day of the period that the run belongs to. */
    period: 0,
    status: MazeStatus.Zero,
    layer: 0,
    cells: [] as Cell[],
    /** The heroes as they entered; later changes outside have no effect. Before a run, the team chosen for it. */
    heroes: [] as MazeHero[],
    /** Highest layer whose boss was ever beaten. */
    record: 0,
  }),
  ({ heroes }) => {
    for (const { hero } of heroes) Object.assign(hero, { code: formNow(hero.code ?? 0) });
  },
);

export type Run = ReturnType<typeof own>;

/** First day of the current period; undefined while the maze is closed. */
function periodOf({ world }: Player): number | undefined {
  const weekday = weekdayOf(world.now);
  const [first] = mazeDays(weekday) ?? [];
  return first && dayOf(world.now) - (weekday - first);
}

export const isMazeOpen = (player: Player): boolean => periodOf(player) !== undefined;

/** Mails the content of chests that were found but not taken. */
function sendChests(player: Player, run: Run): void {
  const found = run.cells.flatMap(({ event, isOpen }) => (isOpen ? event : []));
  const chests = readJson(layerOf(run)?.chests).filter(([event]) => found.includes(event));
  sendGifts(
    player,
    MailType.EMailTypeReward,
    chests.flatMap(([, things]) => [...things]),
  );
}

/** A player's run. Resets it when a new period has begun. */
export function runOf(player: Player): Run {
  const run = own(player);
  const today = dayOf(player.world.now);
  const period = periodOf(player) ?? today;
  if (run.period < period) {
    sendChests(player, run);
    Object.assign(run, { period, status: MazeStatus.Zero, layer: 0, cells: [], heroes: [] });
  }
  return run;
}

export const mazeRecord = (player: Player): number => own(player).record;

export const layerOf = ({ layer }: Run): AbyssMazeLO | undefined => AbyssMazeLO.get(layer);

/** The message about a run, without the content of closed cells. */
export function runInfo(player: Player) {
  const run = runOf(player);
  const { status, layer: curLayer, cells, heroes } = run;
  const row = layerOf(run);
  const remaining = (kind: MazeGrid) => cells.filter((cell) => isA(kind, cell)).length;
  const chests = readJson(row?.chests).length;
  const found = cells.filter((cell) => cell.isOpen && isA(MazeGrid.Mine, cell)).length;
  return {
    info: { status, curLayer, count: status === MazeStatus.Zero && isMazeOpen(player) ? 1 : 0 },
    mapInfo: Object.fromEntries(
      cells.map(({ event: eventId, isOpen: isTurn }, place) => [
        place + 1,
        isTurn ? { eventId, isTurn, num: minesAround(cells, place) } : {},
      ]),
    ),
    mapProp: row && {
      [MazeGrid.Mine]: { done: found, total: row.mines },
      [MazeGrid.Boss]: { done: 1 - remaining(MazeGrid.Boss), total: 1 },
      [MazeGrid.TreasureChest]: { done: chests - remaining(MazeGrid.TreasureChest), total: chests },
    },
    heroList: heroes,
  };
}
