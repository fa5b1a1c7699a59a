import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';

const skinGate = new RequestGate();
const pointGate = new RequestGate();

/** Requests of the skin screens. The store of skins handles the answers. */
export const skinRequests = {
  activate(code: number, end?: Ending): void {
    skinGate.ask((args) => HeroDermaProxy.Ins.HeroDermaActivateRequest({ code }, args), end);
  },
  putOn(uuid: string, heroUuid: string, end?: Ending): void {
    skinGate.ask((args) => HeroDermaProxy.Ins.HeroDermaPutOnRequest({ uuid, heroUuid }, args), end);
  },
  putDown(uuid: string, heroUuid: string, end?: Ending): void {
    skinGate.ask((args) => HeroDermaProxy.Ins.HeroDermaPutDownRequest({ uuid, heroUuid }, args), end);
  },
  /** Claims the point of a skin in the handbook. */
  claimPoint(code: number, end?: Ending): void {
    pointGate.ask(
      (args) => HeroDermaProxy.Ins.HeroDermaHandbookActivateRequest({ id: code }, [code, ...args]),
      end,
      code,
    );
  },
};
