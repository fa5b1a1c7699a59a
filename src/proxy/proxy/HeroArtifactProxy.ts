import * as HeroArtifactProto from '#proxy/proto/HeroArtifactProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Toys. */
export class HeroArtifactProxy extends proxyOf(HeroArtifactProto, { rapid: ['HeroArtifactTransformR'] }) {
  static get Ins(): HeroArtifactProxy {
    return single(HeroArtifactProxy);
  }
}
