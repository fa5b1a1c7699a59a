import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CLIENT_TYPE } from '#core/constant/ClientEnum';
import type { BaseSDK } from '#core/sdk/BaseSDK';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { type FakeHost, openHost, startSdk } from './fakeHost';

/** A fake native shell, which records the calls that it receives. */
const shell = { calls: [] as object[], call: (text: string) => void shell.calls.push(JSON.parse(text)) } as {
  calls: object[];
  call(text: string): void;
  onReceived?: (text: string) => void;
};
let host: FakeHost;

beforeEach(() => {
  shell.calls = [];
  host = openHost({ clientType: CLIENT_TYPE.iOS }, { NativeCaller: shell });
});
afterEach(() => vi.restoreAllMocks());

it.each<[(sdk: BaseSDK) => void, object]>([
  [(sdk) => sdk.login(), { method: 'goLogin' }],
  [(sdk) => sdk.switchAccount(), { method: 'goSwitchUser' }],
  [(sdk) => sdk.purchase('{"method":"goPurchase","itemId":7}'), { method: 'goPurchase', itemId: 7 }],
  [(sdk) => sdk.openURL('https://a.test/'), { method: 'openURL', url: 'https://a.test/' }],
  [(sdk) => sdk.copyToClipBoard('link'), { method: 'copyToClipBoard', content: 'link' }],
  [(sdk) => sdk.cmd({ type: 'kefu' }), { method: 'executeCommand', params: { type: 'kefu' } }],
  [
    (sdk) => sdk.gameReport({ type: 'InitGame', data: {} }),
    { method: 'invokeLog', data: { type: 'InitGame', data: {} } },
  ],
  [(sdk) => sdk.minGame({ id: 1 }), { method: 'minGame', params: { id: 1 } }],
  [(sdk) => sdk.restart(), { method: 'restart' }],
  [(sdk) => sdk.exitGame(), { method: 'exitGame' }],
])('the shell receives the call of %s', (ask, call) => {
  ask(startSdk().sdk);
  expect(shell.calls).toEqual([{ method: 'goInit' }, call]);
});

it('a callback reaches the game once, however often the login starts, and its token is never logged', () => {
  const sdk = startSdk();
  startSdk();
  const heard = vi.fn();
  sdk.addListener(SDKMgrEvents.LoginCB, heard);
  const login = { method: 'loginCB', s_uid: 17, verify_token: 'top-secret' };
  shell.onReceived?.(JSON.stringify(login));
  expect(heard.mock.calls).toEqual([[sdk, [login]]]);
  for (const damaged of ['{"verify_token":"top-secret"', '{"verify_token":"top-secret"}', 'null', ''])
    shell.onReceived?.(damaged);
  expect(heard).toHaveBeenCalledOnce();
  expect(host.logs.join('\n')).toContain('loginCB');
  expect(host.logs.join('\n')).not.toContain('top-secret');
});
