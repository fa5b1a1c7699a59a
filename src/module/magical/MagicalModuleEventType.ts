import type {
  UpGradeReformMagicalR_Magical_S2C,
  UpSectionReformMagicalR_Magical_S2C,
  UpstarReformMagicalR_Magical_S2C,
} from '#proxy/proto/MagicalProto';

/** Events of the store of magic artifacts. */
export enum MagicalModuleEventType {
  MagicalListUpdate = 0,
  /** A hero has put on or taken off an artifact. */
  HeroMagicalListUpdate = 1,
  /** The number of some material has changed. */
  MagicalItemListUpdate = 2,
  MagicStarHandBookPoint = 3,
  MagicalTransformUpLevel = 4,
  MagicalTransformUpSection = 5,
  MagicalTransformUpBigSection = 6,
  MagicalTransformReset = 7,
  /** What a reset of the reform would give back. */
  MagicalTransformResetPreview = 8,
}

/** Values of each event; `args` are the extra arguments of the request. */
export interface MagicalEvents {
  [MagicalModuleEventType.MagicalListUpdate]: [];
  [MagicalModuleEventType.HeroMagicalListUpdate]: [];
  [MagicalModuleEventType.MagicalItemListUpdate]: [];
  [MagicalModuleEventType.MagicStarHandBookPoint]: [args: readonly unknown[]];
  [MagicalModuleEventType.MagicalTransformUpLevel]: [
    values: [reply: UpGradeReformMagicalR_Magical_S2C, args: unknown[]],
  ];
  [MagicalModuleEventType.MagicalTransformUpSection]: [
    values: [reply: UpSectionReformMagicalR_Magical_S2C, args: unknown[]],
  ];
  [MagicalModuleEventType.MagicalTransformUpBigSection]: [
    values: [reply: UpstarReformMagicalR_Magical_S2C, args: unknown[]],
  ];
  [MagicalModuleEventType.MagicalTransformReset]: [];
  [MagicalModuleEventType.MagicalTransformResetPreview]: [preview: unknown, uuid: unknown];
}
