import { AbyssMazeLO } from '#config/table/dungeons';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { Attr } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { enemiesOf, type FighterSetup } from '#rules/fight/index';
import { mazeDays } from '#rules/maze/days';
import { type Cell, isA, layOut, MINE_DAMAGE, minesAround, neighbours, open } from '#rules/maze/layer';
import { readJson } from '#runtime/readJson';
import { pastime } from '../pastime';

/** Minutes for a tap on a cell. */
const TAP_TIME = 2 / 60;
const WEEK = 7;

/** Estimated chance that a closed cell hides a mine, by the numbers on its open neighbours, if there are any. */
function risk(cells: readonly Cell[], place: number): number {
  const closed = (places: readonly number[]) => places.filter((near) => !cells[near].isOpen).length;
  const estimates = neighbours(place)
    .filter((near) => cells[near].isOpen && !cells[near].event)
    .map((near) => minesAround(cells, near) / closed(neighbours(near)));
  return estimates.length ? Math.max(...estimates) : 0.25;
}

/** The player enters the maze once a week, and goes on until the team is beaten. */
export default pastime(Feature.AbyssMaze, (player) => {
  let week = -1;

  /** Taps until the boss is found, and answers what the mines have left of the team. */
  function search(cells: readonly Cell[], fullTeam: readonly FighterSetup[]): FighterSetup[] {
    const team = [...fullTeam];
    while (!cells.some((cell) => cell.isOpen && isA(MazeGrid.Boss, cell))) {
      const closed = cells.flatMap((cell, place) => (cell.isOpen ? [] : [place]));
      const next = closed.reduce((best, place) => (risk(cells, place) < risk(cells, best) ? place : best));
      open(cells, next);
      player.minutes += TAP_TIME;
      const [first] = team;
      if (!first || !isA(MazeGrid.Mine, cells[next])) continue;
      const full = first.attributes[Attr.Life] ?? 0;
      const life = (first.life ?? full) - MINE_DAMAGE * full;
      if (life > 0) team[0] = { ...first, life };
      else team.shift();
    }
    return team;
  }

  return () => {
    const thisWeek = Math.floor(player.day / WEEK);
    if (week === thisWeek || !mazeDays((player.day % WEEK) + 1)) return;
    week = thisWeek;
    const heroes = player.team.fighters();
    let passed = 0;
    for (let row = AbyssMazeLO.get(1); row; row = AbyssMazeLO.get(passed + 1)) {
      const team = search(layOut(row, player.random), heroes);
      if (!team.length || !player.fight(enemiesOf(row), { team }).isWon) break;
      player.wallet.add(readJson(row.chests).flatMap(([, rewards]) => rewards));
      passed++;
    }
    player.reached.maze = Math.max(player.reached.maze ?? 0, passed);
  };
});
