import * as FriendPetProto from '../proto/FriendPetProto';
import { schemasOf } from './schemasOf';

export const FriendPetDefine = schemasOf(FriendPetProto);
