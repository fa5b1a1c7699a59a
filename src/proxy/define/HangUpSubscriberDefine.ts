import * as HangUpSubscriberProto from '../proto/HangUpSubscriberProto';
import { schemasOf } from './schemasOf';

export const HangUpSubscriberDefine = schemasOf(HangUpSubscriberProto);
