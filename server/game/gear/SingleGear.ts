import { demand } from '../../ErrorCode';
import type { OwnHero, TeamGear } from '../heroes/hero';
import { heroOf } from '../heroes/state';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import type { Owner } from '../part';

export interface SinglePiece {
  readonly uuid: string;
  /** Uuid of the hero who wears it, if any. */
  heroUuid?: string;
}

/** Names of these kinds in the gear of numbered teams. */
type Kind = Exclude<keyof TeamGear, 'runes'>;

/** Gear of which a hero wears one piece at a time, and each piece is worn by one hero. */
export class SingleGear<Piece extends SinglePiece> {
  /** All kinds, for the numbered teams. */
  static readonly kinds: Partial<Record<Kind, SingleGear<SinglePiece>>> = {};

  constructor(
    private readonly kind: Kind,
    readonly listOf: (owner: Owner) => readonly Piece[],
  ) {
    SingleGear.kinds[kind] = this;
  }

  find(owner: Owner, wanted: string): Piece | undefined {
    return this.listOf(owner).find(({ uuid }) => uuid === wanted);
  }

  /** A player's piece. The request is refused if the player doesn't have it. */
  of(player: Player, uuid: string): Piece {
    const piece = this.find(player, uuid);
    demand(piece);
    return piece;
  }

  /** The piece that a hero fights with. In a numbered team it may differ from the one that is worn. */
  usedBy(owner: Owner, { uuid, gear }: OwnHero): Piece | undefined {
    return gear ? this.find(owner, gear[this.kind]) : this.wornBy(owner, uuid);
  }

  /** Gives a hero a piece, in place of the one that it wears. Returns both. */
  putOn(player: Player, uuid: string, heroUuid: string): { piece: Piece; before?: Piece } {
    const piece = this.of(player, uuid);
    heroOf(player, heroUuid);
    const before = this.wornBy(player, heroUuid);
    const wearer = piece.heroUuid;
    if (before) delete before.heroUuid;
    piece.heroUuid = heroUuid;
    heroesChanged(player, wearer ? [wearer, heroUuid] : [heroUuid]);
    return { piece, before };
  }

  putDown(player: Player, uuid: string): Piece {
    const piece = this.of(player, uuid);
    const { heroUuid } = piece;
    demand(heroUuid);
    delete piece.heroUuid;
    heroesChanged(player, [heroUuid]);
    return piece;
  }

  /** To be called after each upgrade of a piece. */
  changed(player: Player, { heroUuid }: Piece): void {
    if (heroUuid) heroesChanged(player, [heroUuid]);
  }

  private wornBy(owner: Owner, wearer: string): Piece | undefined {
    return this.listOf(owner).find(({ heroUuid }) => heroUuid === wearer);
  }
}
