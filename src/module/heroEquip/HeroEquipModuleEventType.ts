export enum EHeroEquipEventType {
  /** What somebody wears has changed. */
  EquipListUpdate = 1,
}

/** What they carry. */
export interface HeroEquipEvents {
  [EHeroEquipEventType.EquipListUpdate]: [];
}
