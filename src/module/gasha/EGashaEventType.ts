import type { MakeGashapon_Gashapon_C2S, MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';

export enum EGashaEventType {
  /** What is known of a pool has changed. */
  INFO_UPDATE = 1,
  /** Somebody has come; the reward screen is open already. */
  GASHA_RESPONSE = 2,
  GASHA_RESPONSE_ERR = 3,
  /** [whether to skip the animation]: the reward screen asks for another draw, or for ten. */
  GashaponOnce = 4,
  GashaponTen = 5,
  /** The reward screen has changed the tick that skips the animation. */
  toggleEvent = 6,
  /** A draw begins, and its light is to be made ready … */
  MainLoadEffect = 7,
  /** … and is. */
  MainLoadEffectDone = 8,
}

/** What they carry. */
export interface GashaEvents {
  [EGashaEventType.INFO_UPDATE]: [];
  [EGashaEventType.GASHA_RESPONSE]: [
    reply: MakeGashaponR_Gashapon_S2C,
    request?: MakeGashapon_Gashapon_C2S,
    skipsEffect?: boolean,
  ];
  [EGashaEventType.GASHA_RESPONSE_ERR]: [];
  [EGashaEventType.GashaponOnce]: [skipsEffect: boolean];
  [EGashaEventType.GashaponTen]: [skipsEffect: boolean];
  [EGashaEventType.toggleEvent]: [];
  [EGashaEventType.MainLoadEffect]: [];
  [EGashaEventType.MainLoadEffectDone]: [];
}
