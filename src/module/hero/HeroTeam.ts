import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { TEAM_SIZE } from '#rules/growth/teams';

export const MaxFormationHeroNum = TEAM_SIZE;

/** The places of the main team. */
export class HeroTeam {
  private readonly uuidBySlot = new Map<number, string>();
  private readonly slotByUuid = new Map<string, number>();

  get size(): number {
    return this.slotByUuid.size;
  }

  has(uuid: string): boolean {
    return this.slotByUuid.has(uuid);
  }

  /** Uuids in the order of the slots, which count from 1; undefined for a free slot. */
  get uuids(): (string | undefined)[] {
    return Array.from({ length: MaxFormationHeroNum }, (_, i) => this.uuidBySlot.get(i + 1));
  }

  /** The first free slot; 0 when the team is full. */
  get firstEmptySlot(): number {
    return this.size >= MaxFormationHeroNum ? 0 : this.uuids.indexOf(undefined) + 1;
  }

  /** Updates the team from a hero's record. Returns whether the hero is in the team, or was until now. */
  update({ uuid, pos }: Hero_GameDef_S2C): boolean {
    const before = this.slotByUuid.get(uuid);
    if (!pos) return this.remove(uuid);
    this.uuidBySlot.set(pos, uuid);
    this.slotByUuid.set(uuid, pos);
    if (before && before !== pos) this.free(before, uuid);
    return true;
  }

  remove(uuid: string): boolean {
    const slot = this.slotByUuid.get(uuid);
    if (!slot) return false;
    this.slotByUuid.delete(uuid);
    this.free(slot, uuid);
    return true;
  }

  clear(): void {
    this.uuidBySlot.clear();
    this.slotByUuid.clear();
  }

  /** Frees a slot, unless another hero has taken it already. */
  private free(slot: number, uuid: string): void {
    if (this.uuidBySlot.get(slot) === uuid) this.uuidBySlot.delete(slot);
  }
}
