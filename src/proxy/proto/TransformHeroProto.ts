import { message, optional } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, TransformHero_GameDef_S2C } from './GameDefProto';

const hero = { uuid: optional(1, 'string') };

const progressed = { err: optional(1, 'uint32'), info: optional(2, () => TransformInfo_TransformHero_S2C) };

/** The hero that is being transformed. There is one at a time. */
export class TransformInfo_TransformHero_S2C extends message({
  /** Empty: no hero is being transformed. */
  uuid: optional(1, 'string'),
  /** Beginning and end of the transform, in server seconds. */
  startDt: optional(2, 'uint64'),
  endDt: optional(3, 'uint64'),
  /** Number of times that an advertisement has shortened the wait today. */
  adTimes: optional(4, 'uint32'),
}) {}

export class GetTransformInfo_TransformHero_C2S extends message({}) {}

export class GetTransformInfoR_TransformHero_S2C extends message(progressed) {}

export class StartTransform_TransformHero_C2S extends message(hero) {}

export class StartTransformR_TransformHero_S2C extends message(progressed) {}

export class StopTransform_TransformHero_C2S extends message({}) {}

export class StopTransformR_TransformHero_S2C extends message(progressed) {}

/** Spends items that shorten the wait. */
export class ReduceTransformTime_TransformHero_C2S extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}

export class ReduceTransformTimeR_TransformHero_S2C extends message({
  ...progressed,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** Shortens the wait for a watched advertisement. */
export class ReduceTransformTimeByAD_TransformHero_C2S extends message({}) {}

export class ReduceTransformTimeByADR_TransformHero_S2C extends message(progressed) {}

/** Pays for the new level when the wait is over. */
export class FinishTransform_TransformHero_C2S extends message({}) {}

export class FinishTransformR_TransformHero_S2C extends message({
  ...progressed,
  transformHero: optional(3, () => TransformHero_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

/** Takes one of the talents on offer. */
export class ChooseTransformBuff_TransformHero_C2S extends message({
  ...hero,
  buff: optional(2, 'uint64'),
}) {}

export class ChooseTransformBuffR_TransformHero_S2C extends message({
  err: optional(1, 'uint32'),
  transformHero: optional(2, () => TransformHero_GameDef_S2C),
}) {}

export class TransformInfoP_TransformHero_S2C extends message({
  info: optional(1, () => TransformInfo_TransformHero_S2C),
}) {}
