import * as AbyssMazeHeroProto from '#proxy/proto/AbyssMazeHeroProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The heroes who are in the maze. */
export class AbyssMazeHeroProxy extends proxyOf(AbyssMazeHeroProto) {
  static get Ins(): AbyssMazeHeroProxy {
    return single(AbyssMazeHeroProxy);
  }
}
