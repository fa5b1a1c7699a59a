import { RequestGate } from '#extension/socket/RequestGate';
import { RuneProxy } from '#proxy/proxy/RuneProxy';

interface Wearing {
  readonly uuid: string;
  readonly heroUuid: string;
  readonly pos: number;
}

const gate = new RequestGate();

/** Requests of the rune screens. The rune store handles the replies. */
export const runeRequests = {
  gate,
  /** Puts a rune on, replacing the one in its place. */
  putOn: (wearing: Wearing): void => gate.ask((args) => RuneProxy.Ins.PutOnRuneRequest(wearing, args)),
  putDown: (wearing: Wearing): void => gate.ask((args) => RuneProxy.Ins.PutDownRuneRequest(wearing, args)),
  putDownAll: (heroUuid: string): void => runeRequests.putDown({ uuid: '', heroUuid, pos: 0 }),
};
