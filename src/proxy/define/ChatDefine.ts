import * as ChatProto from '../proto/ChatProto';
import { schemasOf } from './schemasOf';

export const ChatDefine = schemasOf(ChatProto);
