import { RequestGate } from '#extension/socket/RequestGate';
import { type Ending, told } from '#module/hero/heroRequests';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';

const points = new RequestGate();

/** What the screens ask the server for. The store of skins hears the answers. */
export const skinRequests = {
  activate(code: number, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaActivateRequest({ code }, told(end));
  },
  putOn(uuid: string, heroUuid: string, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaPutOnRequest({ uuid, heroUuid }, told(end));
  },
  putDown(uuid: string, heroUuid: string, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaPutDownRequest({ uuid, heroUuid }, told(end));
  },
  /** The point of a skin in the handbook. */
  claimPoint(code: number, end: Ending): void {
    points.ask(
      (args) => HeroDermaProxy.Ins.HeroDermaHandbookActivateRequest({ id: code }, [code, ...args]),
      (failure) => end(!failure),
      code,
    );
  },
};
