import * as AbyssMazeProto from '#proxy/proto/AbyssMazeProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The maze of hidden cells. */
export class AbyssMazeProxy extends proxyOf(AbyssMazeProto) {
  static get Ins(): AbyssMazeProxy {
    return single(AbyssMazeProxy);
  }
}
