import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What the rune store tells. */
export enum RuneModuleEventType {
  RuneListUpdate = 1,
  /** A rune was put on; carries it as it is worn now. */
  RunePutAndDown = 2,
  RunePutDownEvent = 3,
  /** A place was touched. */
  chooseRuneEvent = 4,
  /** For other screens that let choose a rune. */
  CloseView = 5,
}

/** One of a hero's places for runes. */
export interface RuneSlot {
  readonly runeData: Rune_GameDef_S2C | undefined;
  /** From 1. */
  readonly pos: number;
  readonly heroUuid: string;
  /** The player's own hero, also as one of a numbered team. */
  readonly isMyself: boolean;
  readonly teamId?: number;
}

/** What they carry. */
export interface RuneEvents {
  [RuneModuleEventType.RuneListUpdate]: [];
  [RuneModuleEventType.RunePutAndDown]: [rune: Rune_GameDef_S2C];
  [RuneModuleEventType.RunePutDownEvent]: [];
  [RuneModuleEventType.chooseRuneEvent]: [slot: RuneSlot];
  [RuneModuleEventType.CloseView]: [];
}
