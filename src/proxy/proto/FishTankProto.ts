/*
 * Describes two requests about a hero's fish tank, upgrading it and putting a fish in; both
 * replies bring an error code and no new state.
 */
import { message, optional } from '#runtime/codec/wire/message';

const done = { err: optional(1, 'uint32') };

/** Every hero has a tank of its own. */
export class FishTankUpGrade_FishTank_C2S extends message({ heroUuid: optional(1, 'string') }) {}

export class FishTankUpGradeR_FishTank_S2C extends message(done) {}

export class PutInFishTank_FishTank_C2S extends message({
  heroUuid: optional(1, 'string'),
  fishUuid: optional(2, 'string'),
}) {}

export class PutInFishTankR_FishTank_S2C extends message(done) {}
