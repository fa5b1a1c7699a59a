import type { Pair } from '#config/column/columns';

/**
 * What the hero screens ask of a hero's gear. The stores of the gear hand their answers in, and tell of changes by
 * `EHeroEventType.GearUpdate` of the hero store.
 */
export const heroGear = {
  /** What his equipment adds to him. */
  attributesOf: (_uuid: string): readonly Pair[] => [],
  /** A better piece of equipment waits, or one can be raised. */
  canRaiseEquip: (_uuid: string): boolean => false,
  canRaiseRune: (_uuid: string): boolean => false,
  /** Whether the hero can take another form. */
  canTransform: (_uuid: string): boolean => false,
};
