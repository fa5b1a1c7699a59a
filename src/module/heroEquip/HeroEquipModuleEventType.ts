export enum EHeroEquipEventType {
  /** The equipment of a hero has changed. */
  EquipListUpdate = 1,
}

/** Arguments of each event. */
export interface HeroEquipEvents {
  [EHeroEquipEventType.EquipListUpdate]: [];
}
