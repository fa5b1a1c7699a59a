import './GMModule';
import './views';
import { whenMade } from '#framework/runtime/single';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { hearTestServer } from './hearTestServer';

// Hardly anybody needs its many messages.
whenMade(TestProxy, hearTestServer);
