import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';

const wardrobe = new RequestGate();
const points = new RequestGate();

/** What the screens ask the server for. The store of skins hears the answers. */
export const skinRequests = {
  activate(code: number, end?: Ending): void {
    wardrobe.ask((args) => HeroDermaProxy.Ins.HeroDermaActivateRequest({ code }, args), end);
  },
  putOn(uuid: string, heroUuid: string, end?: Ending): void {
    wardrobe.ask((args) => HeroDermaProxy.Ins.HeroDermaPutOnRequest({ uuid, heroUuid }, args), end);
  },
  putDown(uuid: string, heroUuid: string, end?: Ending): void {
    wardrobe.ask((args) => HeroDermaProxy.Ins.HeroDermaPutDownRequest({ uuid, heroUuid }, args), end);
  },
  /** The point of a skin in the handbook. */
  claimPoint(code: number, end?: Ending): void {
    points.ask(
      (args) => HeroDermaProxy.Ins.HeroDermaHandbookActivateRequest({ id: code }, [code, ...args]),
      end,
      code,
    );
  },
};
