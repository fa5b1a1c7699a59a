import { AbyssMazeLO } from '#config/table/dungeons';
import * as AbyssMazeProto from '#proxy/proto/AbyssMazeProto';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { type Cell, clear, isA, layOut, open } from '#rules/maze/layer';
import { readJson } from '#runtime/readJson';
import { demand } from '../ErrorCode';
import { hasOpened } from '../game/adventure/state';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import { command } from '../game/dev/commands';
import { give } from '../game/entities';
import { handlers } from '../game/handlers';
import { fightersOf, heal, placesOf, strike, sufferFrom, teamFrom } from '../game/maze/heroes';
import { isMazeOpen, layerOf, type Run, runInfo, runOf } from '../game/maze/run';
import type { Player } from '../game/Player';

const { MazeGrid: Kind, MazeStatus: Status } = AbyssMazeProto;

/** Begins a layer with new cells, and heals all heroes. */
function enterLayer(player: Player, run: Run, layer: number): void {
  const row = AbyssMazeLO.get(layer);
  demand(row);
  Object.assign(run, { layer, cells: layOut(row, () => player.world.random()) });
  run.heroes.forEach(heal);
}

/** The current run. Refused if there is none, or if all its heroes have fallen. */
function runUnderWay(player: Player): Run {
  const run = runOf(player);
  demand(run.status === Status.Gaming && run.heroes.some(({ isAlive }) => isAlive));
  return run;
}

function cellOf({ cells }: Run, index: number): Cell {
  const cell = cells[index - 1];
  demand(cell);
  return cell;
}

command('setAbyssMazeLayer', (player, extra) => {
  const run = runOf(player);
  demand(run.heroes.length);
  run.status = Status.Gaming;
  enterLayer(player, run, extra.num());
});
command('resetAbyssMaze', (player) => {
  runOf(player).period = -1;
});

export default handlers(AbyssMazeProto, {
  GetAbyssMazeInfo: runInfo,

  StartGame(player, { formation }) {
    const run = runOf(player);
    demand(run.status === Status.Zero && isMazeOpen(player));
    demand(hasOpened(player, Feature.AbyssMaze));
    const heroes = teamFrom(player, formation.length ? formation : placesOf(run.heroes));
    demand(heroes.length);
    Object.assign(run, { heroes, status: Status.Gaming });
    enterLayer(player, run, 1);
    return runInfo(player);
  },

  KnockFloor(player, { index }) {
    const run = runUnderWay(player);
    const cell = cellOf(run, index);
    demand(!cell.isOpen);
    open(run.cells, index - 1);
    const mazeBloodPos = isA(Kind.Mine, cell) ? strike(run.heroes) : 0;
    return { ...runInfo(player), index, mazeBloodPos };
  },

  /** Chests can also be opened after the last boss, and when all heroes have fallen. */
  GetReward(player, { index }) {
    const run = runOf(player);
    const cell = cellOf(run, index);
    const [, rewards] = readJson(layerOf(run)?.chests).find(([event]) => event === cell.event) ?? [];
    demand(cell.isOpen && rewards);
    cell.event = 0;
    return { clientReward: give(player, rewards), ...runInfo(player), index };
  },

  Challenge(player, { index }) {
    const run = runUnderWay(player);
    const cell = cellOf(run, index);
    demand(cell.isOpen && isA(Kind.Boss, cell));
    const record = challenge(player, {
      type: BattleType.EBattleTypeAbyssMaze,
      team: fightersOf(player, run.heroes),
      enemies: enemyTeam(layerOf(run)),
    });
    sufferFrom(record, run.heroes);
    if (record.result === BattleOutcome.EBattleResultWin) {
      clear(run.cells);
      run.record = Math.max(run.record, run.layer);
      if (!AbyssMazeLO.get(run.layer + 1)) run.status = Status.End;
    }
    return { ...runInfo(player), index };
  },

  NextLevel(player) {
    const run = runOf(player);
    demand(run.status === Status.Gaming && run.cells.some((cell) => isA(Kind.NextLevel, cell)));
    enterLayer(player, run, run.layer + 1);
    return runInfo(player);
  },
});
