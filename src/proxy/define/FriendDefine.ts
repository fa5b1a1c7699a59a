import * as FriendProto from '../proto/FriendProto';
import { schemasOf } from './schemasOf';

export const FriendDefine = schemasOf(FriendProto);
