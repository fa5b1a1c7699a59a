import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactProxy } from '#proxy/proxy/HeroArtifactProxy';

type Toy = HeroArtifact_GameDef_S2C;

const gate = new RequestGate();
const pointGate = new RequestGate();

/** Requests of the toy screens. The store of toys handles the answers. */
export const toyRequests = {
  gate,
  /** Puts a toy on a hero, and takes off the one worn before. */
  putOn({ uuid }: Toy, heroUuid: string): void {
    gate.ask((args) => HeroArtifactProxy.Ins.HeroArtifactPutOnRequest({ uuid, heroUuid }, args));
  },
  putDown({ uuid }: Toy, heroUuid: string): void {
    gate.ask((args) => HeroArtifactProxy.Ins.HeroArtifactPutDownRequest({ uuid, heroUuid }, args));
  },
  raiseStar(toy: Toy, end?: Ending): void {
    const { uuid } = toy;
    gate.ask((args) => HeroArtifactProxy.Ins.HeroArtifactUpStarRequest({ uuid }, [toy, ...args]), end);
  },
  /** Improves a toy that has all its stars. */
  transform(uuid: string, end?: Ending): void {
    gate.ask((args) => HeroArtifactProxy.Ins.HeroArtifactTransformRequest({ uuid }, args), end);
  },
  claimPoint(code: number, end?: Ending): void {
    pointGate.ask(
      (args) => HeroArtifactProxy.Ins.GetHeroArtifactStarPointRequest({ code }, [code, ...args]),
      end,
      code,
    );
  },
};
