import { message, optional, repeated } from '#runtime/codec/wire/message';
import { Hero_GameDef_S2C, HeroDerma_GameDef_S2C, SClientCost_GameDef_S2C } from './GameDefProto';

/** A skin and the hero who wears it. */
const worn = { uuid: optional(1, 'string'), heroUuid: optional(2, 'string') };

const dressed = {
  err: optional(1, 'uint32'),
  dermaList: repeated(2, () => HeroDerma_GameDef_S2C),
  hero: optional(3, () => Hero_GameDef_S2C),
};

export class GetHeroDermaInfo_HeroDerma_C2S extends message({}) {}

export class GetHeroDermaInfoR_HeroDerma_S2C extends message({
  err: optional(1, 'uint32'),
  dermaList: repeated(2, () => HeroDerma_GameDef_S2C),
  /** Every skin that was ever activated. */
  historyList: repeated(3, () => HeroDerma_GameDef_S2C),
  /** The skins whose handbook point is claimed. */
  handbookList: repeated(4, 'uint32'),
}) {}

export class HeroDermaActivate_HeroDerma_C2S extends message({ code: optional(1, 'uint32') }) {}

export class HeroDermaActivateR_HeroDerma_S2C extends message({
  err: optional(1, 'uint32'),
  /** The new skin. */
  derma: optional(2, () => HeroDerma_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class HeroDermaPutOn_HeroDerma_C2S extends message(worn) {}

export class HeroDermaPutOnR_HeroDerma_S2C extends message(dressed) {}

export class HeroDermaPutDown_HeroDerma_C2S extends message(worn) {}

export class HeroDermaPutDownR_HeroDerma_S2C extends message(dressed) {}

/** Claims a skin's handbook point. */
export class HeroDermaHandbookActivate_HeroDerma_C2S extends message({
  /** The skin's code. */
  id: optional(1, 'uint32'),
}) {}

export class HeroDermaHandbookActivateR_HeroDerma_S2C extends message({
  err: optional(1, 'uint32'),
  handbookList: repeated(2, 'uint32'),
  /** Star points gained. */
  starPoint: optional(3, 'uint32'),
}) {}
