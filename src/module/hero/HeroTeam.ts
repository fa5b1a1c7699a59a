import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

export const MaxFormationHeroNum = 5;

/** Who stands where in the main team. */
export class HeroTeam {
  private readonly bySlot = new Map<number, string>();
  private readonly slots = new Map<string, number>();

  get size(): number {
    return this.slots.size;
  }

  has(uuid: string): boolean {
    return this.slots.has(uuid);
  }

  /** From slot 1 on; a free slot is empty. */
  get uuids(): (string | undefined)[] {
    return Array.from({ length: MaxFormationHeroNum }, (_, i) => this.bySlot.get(i + 1));
  }

  /** 0 when the team is full. */
  get firstEmptySlot(): number {
    return this.size >= MaxFormationHeroNum ? 0 : this.uuids.indexOf(undefined) + 1;
  }

  /** Takes a hero's place from its record; answers whether the team is touched by it. */
  take({ uuid, pos }: Hero_GameDef_S2C): boolean {
    const before = this.slots.get(uuid);
    if (!pos) return this.remove(uuid);
    this.bySlot.set(pos, uuid);
    this.slots.set(uuid, pos);
    if (before && before !== pos) this.free(before, uuid);
    return true;
  }

  remove(uuid: string): boolean {
    const slot = this.slots.get(uuid);
    if (!slot) return false;
    this.slots.delete(uuid);
    this.free(slot, uuid);
    return true;
  }

  clear(): void {
    this.bySlot.clear();
    this.slots.clear();
  }

  /** Somebody else may stand there already. */
  private free(slot: number, uuid: string): void {
    if (this.bySlot.get(slot) === uuid) this.bySlot.delete(slot);
  }
}
