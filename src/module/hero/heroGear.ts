import type { Pair } from '#config/column/columns';

/**
 * Functions by which the hero screens read a hero's gear. The stores of the gear set them, and dispatch
 * `EHeroEventType.GearUpdate` on the hero store after changes.
 */
export const heroGear = {
  /** Attributes that a hero gains from his equipment. */
  attributesOf: (_uuid: string): readonly Pair[] => [],
  /** Whether a piece of equipment, a toy or an artifact can be upgraded or put on. */
  canRaiseEquip: (_uuid: string): boolean => false,
  canRaiseRune: (_uuid: string): boolean => false,
  /** Whether the hero can take another form. */
  canTransform: (_uuid: string): boolean => false,
};
