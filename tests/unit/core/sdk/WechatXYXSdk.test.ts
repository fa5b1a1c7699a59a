import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import { CLIENT_TYPE, PerformType } from '#core/constant/ClientEnum';
import { ReportType } from '#core/sdk/ReportType';
import { SceenRecordMgr, SceenRecordMgrEvents } from '#core/sdk/SceenRecordMgr';
import type { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import type { HostMessage } from '#core/sdk/SdkInterface';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { settlePromises } from '#runtime/settlePromises';
import { type FakeHost, openHost, startSdk } from './fakeHost';

/** A fake of the mini-game runtime's object on the page. It records the adverts that it was asked for. */
const runtime = {
  asked: [] as unknown[][],
  os: 5,
  callJsFunc: undefined as ((sender: unknown, values: [HostMessage]) => void) | undefined,
  getOsCode: () => runtime.os,
  login: (done: (answer: object) => void) =>
    done({ openid: 'ann', token: 't', isBlockRecharge: true, getOrderExt: { a: 1 } }),
  loadAd: (record: object) => void runtime.asked.push(['loadAd', record]),
  copyToClipBoard: (text: string, done: (success: boolean) => void) => done(text === 'link'),
  cmd: (command: object, answer: (record: object) => void) => answer({ command }),
};
let host: FakeHost;
let sdk: SDKMgr;

beforeEach(() => {
  runtime.os = 5;
  runtime.asked = [];
  host = openHost(
    { clientType: CLIENT_TYPE.Xyx, resourceVer: '1.2', getAgentCode: 'beta' },
    { xyxPlatform: runtime },
  );
  sdk = startSdk();
});
afterEach(() => vi.restoreAllMocks());

const say = (message: HostMessage) => runtime.callJsFunc?.(runtime, [message]);

it("a login applies the host's payment settings", () => {
  const login = vi.fn();
  sdk.addListener(SDKMgrEvents.LoginCB, login);
  sdk.sdk.login();
  expect(login.mock.calls[0][1]).toMatchObject([{ s_uid: 'ann', verify_token: 't' }]);
  expect([sdk.getOrderExt, sdk.getPerformConfig(PerformType.BlockRecharge, 0)]).toEqual([{ a: 1 }, true]);
  say({ type: 'blockPay', result: 0 });
  expect(sdk.getPerformConfig(PerformType.BlockRecharge, 0)).toBe(0);
});

it('answers of the host reach the callback of their call', () => {
  const answer = vi.fn();
  sdk.sdk.copyToClipBoard('link', answer);
  sdk.sdk.cmd({ type: 'GetUserInfo' }, answer);
  sdk.sdk.cmd({ type: 'kefu' });
  expect(answer.mock.calls).toEqual([[true], [{ command: { type: 'GetUserInfo' } }]]);
});

const counts = { Like: { key: 3 }, Time: { key: 1 }, Other: { key: 9 } };
const refused = { code: 4, msg: 'no' };

it.each<[HostMessage, { club?: unknown; toast?: string }]>([
  [{ subType: 'enter', result: 'success' }, { club: [[1109, 1]] }],
  [{ subType: 'enter', result: 'fail', data: refused }, { toast: '打开游戏圈失败, 4:no' }],
  [
    { subType: 'updateData', result: 'success', data: counts },
    {
      club: [
        [1108, 3],
        [1106, 1],
      ],
    },
  ],
  [{ subType: 'updateData', result: 'fail', data: refused }, { toast: '游戏圈数据获取失败, 4:no' }],
])('the game club: %o', (message, { club, toast }) => {
  sdk.updateGameClub = vi.fn();
  say({ type: 'GameClub', ...message });
  expect(vi.mocked(sdk.updateGameClub).mock.calls).toEqual(club ? [[club]] : []);
  expect(host.toasts).toEqual(toast ? [toast] : []);
});

it('an advert whose result the host never tells counts as over after five minutes', async () => {
  clock.takeOver();
  sdk.sdk.playAds({ ad_position: 'ShopRefreshCount' });
  await clock.advance(290_000);
  expect(sdk.sdk.isShowingAd).toBe(true);
  await clock.advance(20_000);
  expect(sdk.sdk.isShowingAd).toBe(false);
});

it('an advert is rewarded when it was watched to its end', () => {
  const watched = vi.fn();
  const advert = { ad_position: 'ShopRefreshCount' };
  sdk.addListener(SDKMgrEvents.AdWatchDone, watched);
  AgentMgr.Ins.selectServer = { area: 12, s_name: 'Willow' } as never;
  // The second tap comes while the host is still loading the advert.
  for (const _tap of [1, 2]) sdk.sdk.playAds(advert);
  const info = { sid: 12, sname: 'Willow', role_id: '0', role_name: '', role_level: '0', app_ext: '' };
  expect(runtime.asked).toEqual([['loadAd', { data: advert, info }]]);
  expect(sdk.sdk.isShowingAd).toBe(true);
  say({ type: 'Ads', result: 'fail', code: -1 });
  expect(sdk.sdk.isShowingAd).toBe(false);
  say({ type: 'Ads', result: 'fail', code: 3, err: 7, msg: 'x' });
  expect(host.toasts).toEqual(['看完广告，才能获得奖励哦', '拉起广告失败:3,7,x']);
  expect(watched).not.toHaveBeenCalled();
  say({ type: 'Ads', result: 'success', data: advert });
  expect(watched.mock.calls).toEqual([[sdk, [advert]]]);
});

it.each([
  ['PlayAdsFinish', 'ShopRefreshCount', [[ReportType.PlayAdsFinish, { ads_type: 2 }]]],
  ['LoadAds', 'Elsewhere', [[ReportType.LoadAds, { ads_type: 0 }]]],
  ['InitGame', 'ShopRefreshCount', []],
])('the advert step %s at %s is reported', (subType, ad_position, reports) => {
  const report = vi.spyOn(sdk, 'nodeRecord').mockReturnValue();
  say({ type: 'AdReport', subType, ad_position });
  expect(report.mock.calls).toEqual(reports);
});

it.each([
  ['a code on Windows', 1, { qrCode: 'c', platform: 'wechat', orderId: 'o' }, true, false],
  ['a code on a phone', 5, { qrCode: 'c', platform: 'wechat', orderId: 'o' }, false, false],
  ['no code', 1, { platform: 'wechat' }, false, true],
])('payment by QR code: %s', (_, os, data, opens, isError) => {
  runtime.os = os;
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  say({ type: 'purchaseCB', data });
  expect(open.mock.calls.map(([view, , given]) => [view, given])).toEqual(
    opens ? [['QrcodePanel', { qrCode: 'c', orderId: 'o' }]] : [],
  );
  expect(host.logs.some((line) => line.includes('数据错误'))).toBe(isError);
});

it('a subscription is sent to the server with its numbers as texts', () => {
  const send = vi.spyOn(SocketMgr.Ins, 'send').mockReturnValue(undefined as never);
  say({ type: 'requestSubscribeMessage', data: { appId: 1, cchId: 2, openId: 'o', templateId: 3 } });
  expect(send.mock.calls[0][2]).toEqual({ appId: '1', cchId: '2', openId: 'o', templateId: '3' });
});

it('the screen recorder counts as recording once the host has confirmed it', () => {
  const events: unknown[] = [];
  const recorder = SceenRecordMgr.Ins;
  const { WaitStart, Start, WaitEnd, Error: Failed } = SceenRecordMgrEvents;
  for (const event of [WaitStart, Start, WaitEnd, Failed])
    recorder.addListener(event, (_, [state]) => events.push([state, recorder.isRecording]));
  recorder.startRecord();
  say({ type: 'GameRecorder', data: 'start' });
  recorder.stopRecord();
  say({ type: 'GameRecorder', data: 'error' });
  expect(events).toEqual([
    [WaitStart, false],
    [Start, true],
    [WaitEnd, true],
    [Failed, false],
  ]);
});

it('returning to the game asks for a restart if the channel has a newer client', async () => {
  const update = vi.spyOn(sdk, 'onVersionUpdate').mockReturnValue();
  for (const JSVer of ['1.2', '1.3']) {
    host.reply = JSON.stringify({ data: { JSVer } });
    sdk.sdk.onShow();
    await settlePromises();
    expect(update).toHaveBeenCalledTimes(JSVer === '1.2' ? 0 : 1);
  }
  expect(host.requests.at(-1)).toMatchObject({ action: 'get_versionInfoApi', platform: 'beta' });
});
