import { single } from '#framework/runtime/single';
import * as AbyssMazeHeroProto from '#proxy/proto/AbyssMazeHeroProto';
import { proxyOf } from './BaseProxy';

/** The heroes who are in the maze. */
export class AbyssMazeHeroProxy extends proxyOf(AbyssMazeHeroProto) {
  static get Ins(): AbyssMazeHeroProxy {
    return single(AbyssMazeHeroProxy);
  }
}
