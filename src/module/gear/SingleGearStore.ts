import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import type { EntityType, Feature } from '#proxy/proto/CommonProto';
import { type GearRecord, GearStore, withValues } from './GearStore';

/** What is special to a kind of gear of which a hero wears one piece at a time. */
interface SingleGear<Piece> {
  readonly type: EntityType;
  /** Until it opens, heroes can't wear this gear, and it has no red dots. */
  readonly feature: Feature;
  /** Whether a hero can wear the piece. Others are materials. */
  isWearable?(piece: Piece): boolean;
  /** Whether the player can upgrade the piece now. */
  canRaise(piece: Piece): boolean;
}

/** Gear of which a hero wears one piece at a time. */
export class SingleGearStore<Piece extends GearRecord> extends GearStore<Piece> {
  readonly feature: Feature;

  constructor(private readonly kind: SingleGear<Piece>) {
    super(kind.type);
    this.feature = kind.feature;
  }

  get isOpen(): boolean {
    return UnlockMgr.Ins.checkPass(this.feature).allow;
  }

  /** The piece that a hero wears. */
  worn(heroUuid: string): Piece | undefined {
    return this.wornBy(heroUuid)[0];
  }

  isWearable(piece: Piece): boolean {
    return this.kind.isWearable?.(piece) ?? true;
  }

  get hasFree(): boolean {
    return this.free.some((piece) => this.isWearable(piece));
  }

  /** Whether the hero wears none, though the player has a free piece. */
  canWear(heroUuid: string): boolean {
    return this.isOpen && !this.worn(heroUuid) && this.hasFree;
  }

  /** Whether the piece that the hero wears can be upgraded. */
  canRaise(heroUuid: string): boolean {
    const piece = this.worn(heroUuid);
    return piece !== undefined && this.isOpen && this.kind.canRaise(piece);
  }

  /** Whether the player can improve the hero with this gear, so that it gets a red dot. */
  isDue(heroUuid: string): boolean {
    return this.canWear(heroUuid) || this.canRaise(heroUuid);
  }

  /** A piece that a hero puts on takes the place of the one worn before. */
  override put(piece: Piece): void {
    super.put(piece);
    if (!this.find(piece.uuid)) return;
    for (const before of this.wornBy(piece.heroUuid)) {
      if (before.uuid !== piece.uuid) super.put(withValues(before, { heroUuid: '' }));
    }
  }
}
