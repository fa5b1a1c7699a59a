import './GMModule';
import './views';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { whenMade } from '#runtime/single';
import { hearTestServer } from './hearTestServer';

// Hardly anybody needs its many messages.
whenMade(TestProxy, hearTestServer);
