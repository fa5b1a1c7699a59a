import { EquipLO } from '#config/table/gear';
import { EquipListP_Equip_S2C } from '#proxy/proto/EquipProto';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type Piece, pieceLevelRow } from '#rules/growth/equipment';
import { fightCap } from '#rules/growth/heroAttributes';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import type { Plain } from '../handlers';
import { heroesOf } from '../heroes/state';
import type { Player } from '../Player';
import { type Owner, part } from '../part';

interface Upgrade {
  level: number;
  section: number;
}

/** Upgraded pieces by hero uuid, in the order of the table. Heroes without an entry wear plain ones. */
const own = part('Equip', () => ({ grown: {} as Record<string, Upgrade[]> }));

interface WornPiece extends Piece {
  readonly uuid: string;
  readonly heroUuid: string;
  /** Position on the body, from 1. */
  readonly pos: number;
}

const PLAIN: Upgrade = { level: 1, section: 1 };

/** A hero's gear: always one piece for each part of the body. */
export function piecesOf(owner: Owner, heroUuid: string): WornPiece[] {
  const grown = own(owner).grown[heroUuid] ?? [];
  return EquipLO.store.getValues().map(({ code }, place) => ({
    uuid: `${heroUuid}_e${place + 1}`,
    heroUuid,
    code,
    pos: place + 1,
    ...(grown[place] ?? PLAIN),
  }));
}

export function pieceOf(player: Player, uuid: string): WornPiece {
  const hero = heroesOf(player).heroes.find((candidate) => uuid.startsWith(`${candidate.uuid}_e`));
  const piece = hero && piecesOf(player, hero.uuid).find((candidate) => candidate.uuid === uuid);
  demand(piece);
  return piece;
}

/** Stores the levels of a hero's pieces. */
export function keepPieces(player: Player, heroUuid: string, pieces: readonly Piece[]): void {
  own(player).grown[heroUuid] = pieces.map(({ level, section }) => ({ level, section }));
}

/** Converts a piece to its message. */
export function pieceInfo({ section, ...piece }: WornPiece): Plain<Equip_GameDef_S2C> {
  const row = pieceLevelRow(piece.code, piece.level);
  const attr = Object.fromEntries(row ? readJson(row.attr) : []);
  return { ...piece, sectionLevel: section, attr, fightCap: fightCap(attr) };
}

/** Sends the gear of some heroes, after changes that a reply can't contain. */
export function tellPieces(player: Player, ...heroUuids: readonly string[]): void {
  const equipList = heroUuids.flatMap((uuid) => piecesOf(player, uuid)).map(pieceInfo);
  player.push(new EquipListP_Equip_S2C(), { equipList });
}
