import { afterEach, expect, it, vi } from 'vitest';
import { PerformType } from '#core/constant/PerformType';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { takeSender } from '#core/sdk/sharedLinks';
import { openHost, startSdk } from './fakeHost';

afterEach(() => vi.restoreAllMocks());

it('the test channel rewards an advert at once', () => {
  const loadAd = vi.fn();
  openHost({ getAgentCode: 'test' }, { _h5_platform: { loadAd } });
  const sdk = startSdk();
  const watched = vi.fn();
  sdk.addListener(SDKMgrEvents.AdWatchDone, watched);
  sdk.sdk.playAds({ ad_position: 'HangupReward' });
  expect(watched.mock.calls[0][1]).toEqual([{ ad_position: 'HangupReward' }]);
  expect(loadAd).not.toHaveBeenCalled();
});

it('a page without a host object reports logins and adverts as failed at once', () => {
  const host = openHost();
  const sdk = startSdk();
  const failed = vi.fn();
  sdk.addListener(SDKMgrEvents.SdkLoginFaild, failed);
  sdk.sdk.login();
  sdk.sdk.playAds({ ad_position: 'HangupReward' });
  for (const quiet of [() => sdk.sdk.purchase('{}'), () => sdk.sdk.cmd({ type: 'kefu' })]) quiet();
  expect(failed).toHaveBeenCalledOnce();
  expect(host.toasts).toEqual(['拉起广告失败:0,0,']);
});

it("an account's payment settings last until another account logs in", () => {
  const answers = [
    { openid: 'ann', isBlockRecharge: true, getOrderExt: { a: 1 } },
    { openid: 'ann' },
    { openid: 'bob' },
  ];
  openHost({}, { _h5_platform: { login: (done: (answer?: object) => void) => done(answers.shift()) } });
  const sdk = startSdk();
  const settings = [1, 2, 3].map(() => {
    sdk.sdk.login();
    return [sdk.getPerformConfig(PerformType.BlockRecharge, 0), sdk.getOrderExt];
  });
  expect(settings).toEqual([
    [true, { a: 1 }],
    [true, { a: 1 }],
    [0, {}],
  ]);
});

it('a script error is reported with its position and its stack', () => {
  openHost();
  const report = vi.fn();
  startSdk().sdk.startWatchError(report);
  const error = new Error('oops');
  globalThis.onerror?.('Uncaught oops', 'a.js', 3, 9, error);
  globalThis.onerror?.('Script error.', '', 0, 0);
  expect(report.mock.calls).toEqual([
    ['Uncaught oops', 'a.js', 3, 9, error.stack],
    ['Script error.', '', 0, 0, ''],
  ]);
});

it("a plain page copies a link for a friend, which tells the friend's game once who has sent it", async () => {
  const writeText = vi.fn().mockResolvedValue(undefined);
  const page = {
    location: { href: 'https://game.test/play/?lang=en#top' },
    navigator: { clipboard: { writeText } },
  };
  const host = openHost({}, page);
  startSdk().sdk.share({ type: 3, friendId: 100001 });
  await vi.waitFor(() => expect(host.toasts).toEqual(['链接已复制，快发给好友吧']));
  const [[href]] = writeText.mock.calls;
  expect(href).toBe('https://game.test/play/?share=3.100001');
  const location = { href: `${href}&lang=en` };
  const history = {
    replaceState: (_: unknown, _title: string, url: URL) => {
      location.href = url.href;
    },
  };
  // The second time, the page has been reloaded.
  for (const sender of [100001, 0]) {
    openHost({}, { location, history, onShowQuery: undefined });
    startSdk();
    expect(takeSender(3)).toBe(sender);
  }
  expect(location.href).toBe('https://game.test/play/?lang=en');
});
