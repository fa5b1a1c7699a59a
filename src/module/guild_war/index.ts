import './views';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { storeComesLate } from '#runtime/lateStores';

storeComesLate(Feature.GuildWar, [ProtocolId.GuildWar], () => import('./warTies'));
