/** The skins of a battle's entities, for the nodes that show it. */
export class BattleBuilderContext {
  private readonly skins = new Map<number, number>();

  reset(): void {
    this.clearHeroDermaCode();
  }

  clearHeroDermaCode(): void {
    this.skins.clear();
  }

  setHeroDermaCode(entityId: number, dermaCode: number): void {
    this.skins.set(entityId, dermaCode);
  }

  getHeroDermaCode(entityId: number): number {
    return this.skins.get(entityId) ?? 0;
  }
}
