import type { EntityType } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { sumUp } from '#rules/growth/costs';
import {
  canRisePieceSection,
  type Piece,
  pieceLevelCap,
  pieceLevelCosts,
  pieceSectionCosts,
  spentOnPiece,
  strengthenAll,
} from '#rules/growth/equipment';
import { demand, ErrorCode } from '../../ErrorCode';
import { countOf, give, take } from '../entities';
import { heroOf, summonerOf } from '../heroes/state';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import { countDeed } from '../tasks/deeds';
import { keepPieces, pieceInfo, pieceOf, piecesOf } from './pieces';

/** Stores a hero's pieces, and returns the changed ones for the reply. */
function change(player: Player, heroUuid: string, next: readonly Piece[]) {
  const before = piecesOf(player, heroUuid);
  keepPieces(player, heroUuid, next);
  heroesChanged(player, [heroUuid]);
  const isNew = ({ level, section }: Piece, place: number) =>
    level !== before[place].level || section !== before[place].section;
  return { equipList: piecesOf(player, heroUuid).filter(isNew).map(pieceInfo) };
}

function changeOne(player: Player, uuid: string, growth: Partial<Piece>) {
  const { heroUuid } = pieceOf(player, uuid);
  const pieces = piecesOf(player, heroUuid);
  return change(
    player,
    heroUuid,
    pieces.map((piece) => (piece.uuid === uuid ? { ...piece, ...growth } : piece)),
  );
}

function countLevels(player: Player, levels: number): void {
  countDeed(player, TaskDeed.EquipUpGradeTimes, levels);
  countDeed(player, TaskDeed.HeroEquipUpGradeTimes, levels);
}

export function raisePiece(player: Player, uuid: string, num: number) {
  const piece = pieceOf(player, uuid);
  const { code, level } = piece;
  demand(num >= 1 && level + num <= pieceLevelCap(piece, summonerOf(player).level));
  const steps = Array.from({ length: num }, (_, i) => pieceLevelCosts(code, level + i));
  const clientCost = take(player, sumUp(steps.flat()));
  countLevels(player, num);
  return { ...changeOne(player, uuid, { level: level + num }), clientCost };
}

/** Raises a piece to its next section, which includes one level. */
export function advancePiece(player: Player, uuid: string) {
  const piece = pieceOf(player, uuid);
  demand(canRisePieceSection(piece, summonerOf(player).level));
  const clientCost = take(player, pieceSectionCosts(piece.code, piece.section));
  return {
    ...changeOne(player, uuid, { section: piece.section + 1, level: piece.level + 1 }),
    clientCost,
  };
}

export function raiseAllPieces(player: Player, heroUuid: string) {
  const pieces = piecesOf(player, heroOf(player, heroUuid).uuid);
  const held = (type: EntityType, code: number) => countOf(player, type, code);
  const { growth, costs } = strengthenAll(pieces, summonerOf(player).level, held);
  demand(costs.length, ErrorCode.NotEnough);
  const clientCost = take(player, costs);
  // The level that comes with a section doesn't count, as for a single piece.
  const levelsOf = ({ level, section }: Pick<Piece, 'level' | 'section'>) => level - section;
  countLevels(
    player,
    growth.reduce((sum, grown, place) => sum + levelsOf(grown) - levelsOf(pieces[place]), 0),
  );
  const next = pieces.map((piece, place) => ({ ...piece, ...growth[place] }));
  return { ...change(player, heroUuid, next), clientCost };
}

/** Resets a hero's pieces and returns all materials spent on them. */
export function resetPieces(player: Player, heroUuid: string) {
  const pieces = piecesOf(player, heroOf(player, heroUuid).uuid);
  const spent = sumUp(pieces.flatMap(spentOnPiece));
  demand(spent.length);
  const plain = pieces.map((piece) => ({ ...piece, level: 1, section: 1 }));
  return { ...change(player, heroUuid, plain), clientReward: give(player, spent) };
}
