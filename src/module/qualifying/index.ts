import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { modeComesLate } from '#module/battle/modeComesLate';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { QualifyingMainView } from './views';

modeComesLate(Feature.Qualifying, [ProtocolId.Qualifying], () => import('./QualifyingModule'));
RegisterActConfig(ActivityType.QualifyingActivity, { view: QualifyingMainView });
