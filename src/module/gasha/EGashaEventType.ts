import type { MakeGashapon_Gashapon_C2S, MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';

export enum EGashaEventType {
  /** The data of a pool have changed. */
  INFO_UPDATE = 1,
  /** A draw has succeeded. The reward screen is open already. */
  GASHA_RESPONSE = 2,
  GASHA_RESPONSE_ERR = 3,
  /** The reward screen asks for another draw, or for ten. */
  GashaponOnce = 4,
  GashaponTen = 5,
  /** The reward screen has changed the tick that skips the animation. */
  toggleEvent = 6,
  /** A draw begins, and its light effect has to be loaded. */
  MainLoadEffect = 7,
  /** The light effect is loaded. */
  MainLoadEffectDone = 8,
}

/** Values of each event. */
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
