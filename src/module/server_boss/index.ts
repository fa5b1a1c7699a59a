import { modeComesLate } from '#module/battle/modeComesLate';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';

modeComesLate(Feature.ServerBoss, [ProtocolId.ServerBoss], () => import('./ServerBossModule'));
