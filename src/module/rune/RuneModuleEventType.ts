import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Events of the rune store. */
export enum RuneModuleEventType {
  RuneListUpdate = 1,
  /** A rune was put on; carries its new record. */
  RunePutAndDown = 2,
  RunePutDownEvent = 3,
  /** The player has tapped a place. */
  chooseRuneEvent = 4,
  /** Closes screens of other features in which the player has chosen a rune. */
  CloseView = 5,
}

/** One of a hero's places for runes. */
export interface RuneSlot {
  readonly runeData: Rune_GameDef_S2C | undefined;
  /** From 1. */
  readonly pos: number;
  readonly heroUuid: string;
  /** Whether the hero is the player's own, also in a numbered team. */
  readonly isMyself: boolean;
  readonly teamId?: number;
}

/** Values of each event. */
export interface RuneEvents {
  [RuneModuleEventType.RuneListUpdate]: [];
  [RuneModuleEventType.RunePutAndDown]: [rune: Rune_GameDef_S2C];
  [RuneModuleEventType.RunePutDownEvent]: [];
  [RuneModuleEventType.chooseRuneEvent]: [slot: RuneSlot];
  [RuneModuleEventType.CloseView]: [];
}
