import './views';
import { ProtocolId } from '#proxy/proto/protocol';
import { storeComesLate } from '#runtime/lateStores';
import { offersConsole } from './offersConsole';

// Players never need it, nor its many messages.
storeComesLate(offersConsole, [ProtocolId.Test], () => import('./GMModule'));
