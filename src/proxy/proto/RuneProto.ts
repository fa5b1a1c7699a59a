import { message, optional, repeated } from '#runtime/codec/wire/message';
import { Rune_GameDef_S2C } from './GameDefProto';

/** The type of a rune and of the slots that take it. */
export enum RuneColor_Rune_Enum {
  Zero = 0,
  Red = 1,
  Green = 2,
  Blue = 3,
}
export { RuneColor_Rune_Enum as RuneColor };

const runes = { err: optional(1, 'uint32'), runeList: repeated(2, () => Rune_GameDef_S2C) };

const worn = {
  uuid: optional(1, 'string'),
  heroUuid: optional(2, 'string'),
  /** The slot, 1 to 27. */
  pos: optional(3, 'uint32'),
};

export class GetRuneInfo_Rune_C2S extends message({}) {}

export class GetRuneInfoR_Rune_S2C extends message(runes) {}

/** The rune that was in the slot goes back to the bag. */
export class PutOnRune_Rune_C2S extends message(worn) {}

export class PutOnRuneR_Rune_S2C extends message(runes) {}

/** Without a uuid and with slot 0, it takes off all runes of the hero. */
export class PutDownRune_Rune_C2S extends message(worn) {}

export class PutDownRuneR_Rune_S2C extends message(runes) {}

export class PushRuneListP_Rune_S2C extends message({ runeList: repeated(1, () => Rune_GameDef_S2C) }) {}
