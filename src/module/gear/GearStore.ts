import type { PieceKeeper } from '#module/common/entites/loader/ownedPieces';
import type { OwnedThing } from '#module/net/stocks';
import type { EntityType } from '#proxy/proto/CommonProto';

/** What the records of all kinds of gear have in common. */
export interface GearRecord {
  readonly uuid: string;
  readonly code: number;
  /** Uuid of the hero who wears it; empty: none. */
  readonly heroUuid: string;
  /** Number of equal pieces that the record stands for. Equipment has none. */
  readonly num?: number;
}

/** A reward or a cost. If the player has the record already, `uuid` and the change of `num` are enough. */
export type GearChange<Piece> = Partial<Piece> & { readonly uuid: string; readonly num: number };

/** A copy of a record with other values. Unlike a spread, it keeps the defaults of fields that weren't sent. */
export const withValues = <Piece extends GearRecord>(piece: Piece, values: Partial<GearRecord>): Piece =>
  Object.assign(Object.create(Object.getPrototypeOf(piece)), piece, values);

/** The player's gear of one kind, and who wears it. Records are replaced, never changed. */
export class GearStore<Piece extends GearRecord> implements PieceKeeper<Piece> {
  /** Whether the server has sent all pieces. */
  isLoaded = false;
  /** Records by uuid, in the order in which the player got them. */
  readonly pieces = new Map<string, Piece>();
  /** Records by the uuid of their wearer, free ones under ''. Made when it is first needed after a change. */
  private byHero: Map<string, Piece[]> | undefined;

  constructor(readonly type: EntityType) {}

  // --- questions ---

  get list(): Piece[] {
    return [...this.pieces.values()];
  }

  find(uuid: string): Piece | undefined {
    return this.pieces.get(uuid);
  }

  /** Number of owned pieces with this code, worn or not. */
  count(wanted: number): number {
    return this.list.reduce((sum, { code, num }) => sum + (code === wanted ? (num ?? 1) : 0), 0);
  }

  wornBy(heroUuid: string): readonly Piece[] {
    return heroUuid ? this.of(heroUuid) : [];
  }

  /** Pieces that no hero wears. */
  get free(): readonly Piece[] {
    return this.of('');
  }

  /** What the player owns, for `stocks`. A key must outlast a change of the wearer. */
  stock(keyOf = ({ uuid }: Piece) => uuid): Map<string, OwnedThing> | undefined {
    if (!this.isLoaded) return undefined;
    const things = new Map<string, OwnedThing>();
    for (const piece of this.list) {
      const key = keyOf(piece);
      const num = (piece.num ?? 1) + (things.get(key)?.num ?? 0);
      things.set(key, { type: this.type, code: piece.code, num });
    }
    return things;
  }

  // --- changes ---

  /** Replaces everything by the server's complete list. */
  replace(pieces: Iterable<Piece>): void {
    this.clear();
    this.isLoaded = true;
    for (const piece of pieces) this.put(piece);
  }

  /** Stores a record, or removes it if its `num` is 0. */
  put(piece: Piece): void {
    if ((piece.num ?? 1) > 0) this.pieces.set(piece.uuid, piece);
    else this.pieces.delete(piece.uuid);
    this.byHero = undefined;
  }

  /** Returns whether the player had the piece. */
  remove(uuid: string): boolean {
    this.byHero = undefined;
    return this.pieces.delete(uuid);
  }

  /** The record after a reward, or after a cost, whose `num` is negative; undefined for a cost that isn't owned. */
  after(change: GearChange<Piece>): Piece | undefined {
    const before = this.find(change.uuid);
    if (!before) return change.num > 0 ? (change as Piece) : undefined;
    return withValues(before, { num: (before.num ?? 1) + change.num });
  }

  clear(): void {
    this.isLoaded = false;
    this.pieces.clear();
    this.byHero = undefined;
  }

  private of(heroUuid: string): readonly Piece[] {
    if (!this.byHero) {
      this.byHero = new Map();
      for (const piece of this.pieces.values()) {
        const others = this.byHero.get(piece.heroUuid);
        if (others) others.push(piece);
        else this.byHero.set(piece.heroUuid, [piece]);
      }
    }
    return this.byHero.get(heroUuid) ?? [];
  }
}
