import type {
  UpGradeReformMagicalR_Magical_S2C,
  UpSectionReformMagicalR_Magical_S2C,
  UpstarReformMagicalR_Magical_S2C,
} from '#proxy/proto/MagicalProto';

/** What the store of magic artifacts tells. */
export enum MagicalModuleEventType {
  MagicalListUpdate = 0,
  /** Heroes wear something else. */
  HeroMagicalListUpdate = 1,
  /** Of what feeds others there is more, or less. */
  MagicalItemListUpdate = 2,
  MagicStarHandBookPoint = 3,
  MagicalTransformUpLevel = 4,
  MagicalTransformUpSection = 5,
  MagicalTransformUpBigSection = 6,
  MagicalTransformReset = 7,
  /** What a reset of the reform would give back. */
  MagicalTransformResetPreview = 8,
}

/** What they carry: of replies, also what came along with the request. */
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
  [MagicalModuleEventType.MagicalTransformResetPreview]: [preview: unknown];
}
