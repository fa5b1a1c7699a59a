import { RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import { HeroModule } from '#module/hero/HeroModule';
import type { Ending } from '#module/hero/heroRequests';
import { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactProxy } from '#proxy/proxy/HeroArtifactProxy';
import { HeroArtifactModule } from './HeroArtifactModule';

type Toy = HeroArtifact_GameDef_S2C;

const gate = new RequestGate();

/** After a lost answer the server tells anew what has become of the toys, of who has them, and of the price. */
function ask(send: (args: unknown[]) => void, heroes: readonly string[], end?: Ending): void {
  gate.ask(send, (failure) => {
    if (failure) {
      HeroArtifactModule.Ins.doubt(failure);
      BagModule.Ins.doubt(failure);
    }
    const wearers = heroes.filter(Boolean);
    if (failure?.reason === 'timeout' && wearers.length) HeroModule.Ins.getLastestHeroInfo(wearers);
    end?.(!failure);
  });
}

/** What the screens ask the server for. The store of toys hears the answers. */
export const toyRequests = {
  /** Whatever the hero had lies ready again. */
  putOn({ uuid, heroUuid: before }: Toy, heroUuid: string): void {
    ask(
      (args) => HeroArtifactProxy.Ins.HeroArtifactPutOnRequest({ uuid, heroUuid }, args),
      [heroUuid, before],
    );
  },
  putDown({ uuid }: Toy, heroUuid: string): void {
    ask((args) => HeroArtifactProxy.Ins.HeroArtifactPutDownRequest({ uuid, heroUuid }, args), [heroUuid]);
  },
  raiseStar(toy: Toy, end?: Ending): void {
    // As it was: the store changes its records.
    const before = Object.assign(new HeroArtifact_GameDef_S2C(), toy);
    const { uuid, heroUuid } = toy;
    const send = (args: unknown[]) =>
      HeroArtifactProxy.Ins.HeroArtifactUpStarRequest({ uuid }, [before, ...args]);
    ask(send, [heroUuid], end);
  },
  claimPoint(code: number, end: Ending): void {
    const waiter = new RequestWaiter(
      () => end(true),
      (failure) => {
        // The answer may be lost, and the point counted.
        HeroArtifactModule.Ins.doubt(failure);
        if (failure.reason === 'timeout') HeroModule.Ins.heroStarHandBookReward();
        end(false);
      },
    );
    HeroArtifactProxy.Ins.GetHeroArtifactStarPointRequest({ code }, [code, waiter]);
  },
};
