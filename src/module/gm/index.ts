import './views';
import { ProtocolId } from '#proxy/proto/protocol';
import { storeComesLate } from '#runtime/lateStores';
import { offersConsole } from './offersConsole';

// Loaded late, as players never need the console or its many messages.
storeComesLate(offersConsole, [ProtocolId.Test], () => import('./GMModule'));
