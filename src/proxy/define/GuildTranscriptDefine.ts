import * as GuildTranscriptProto from '../proto/GuildTranscriptProto';
import { schemasOf } from './schemasOf';

export const GuildTranscriptDefine = schemasOf(GuildTranscriptProto);
