import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { HeroModule } from '#module/hero/HeroModule';
import { type Ending, paid } from '#module/hero/heroRequests';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';
import { HeroDermaModule } from './HeroDermaModule';

/** After a lost answer the store asks what has become of the skins. */
const told = (end: Ending, whom?: string): RequestWaiter[] => [
  new RequestWaiter(
    () => end(true),
    (failure) => {
      HeroDermaModule.Ins.doubt(failure);
      if (whom && failure.reason === 'timeout') HeroModule.Ins.getLastestHeroInfo([whom]);
      end(false);
    },
  ),
];

/** What the screens ask the server for. The store of skins hears the answers. */
export const skinRequests = {
  activate(code: number, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaActivateRequest({ code }, [...told(() => {}), ...paid(end)]);
  },
  putOn(uuid: string, heroUuid: string, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaPutOnRequest({ uuid, heroUuid }, told(end, heroUuid));
  },
  putDown(uuid: string, heroUuid: string, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaPutDownRequest({ uuid, heroUuid }, told(end, heroUuid));
  },
  /** The point of a skin in the handbook. */
  claimPoint(code: number, end: Ending): void {
    HeroDermaProxy.Ins.HeroDermaHandbookActivateRequest({ id: code }, [code, ...told(end)]);
  },
};
