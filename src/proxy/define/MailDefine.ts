import * as MailProto from '../proto/MailProto';
import { schemasOf } from './schemasOf';

export const MailDefine = schemasOf(MailProto);
