import * as FriendPetProto from '#proxy/proto/FriendPetProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Players who catch others as pets, and the pets' work. */
export class FriendPetProxy extends proxyOf(FriendPetProto, {
  bareCallback: ['CatchPetR', 'LikeR', 'BuyCatchTimesR'],
  repeatable: ['SelectPetListR', 'ReadPetMailR'],
}) {
  static get Ins(): FriendPetProxy {
    return single(FriendPetProxy);
  }
}
