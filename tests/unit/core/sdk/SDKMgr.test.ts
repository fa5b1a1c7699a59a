import { afterEach, expect, it, vi } from 'vitest';
import { LoginStageType } from '#core/agent/LoginStageType';
import { CLIENT_TYPE, PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { LoginMgr } from '#module/login/LoginMgr';
import { openHost, startSdk } from './fakeHost';

afterEach(() => vi.restoreAllMocks());

const { LogOpen, FrameRate, BlockRecharge } = PerformType;
const onOs = (os: number) => ({ xyxPlatform: { getOsCode: () => os } });

it.each<[string, PerformType, unknown, number, unknown]>([
  ['0 is a value', LogOpen, 0, 5, 0],
  ['an empty text is a value', LogOpen, '', 5, ''],
  ['false counts as missing', LogOpen, false, 5, 7],
  ['a missing switch returns the fallback', LogOpen, undefined, 5, 7],
  ['a value for this device', FrameRate, { 4: 30, 5: 45 }, 4, 30],
  ['a value for another device only', FrameRate, { 4: 30 }, 5, 7],
  ['recharge blocked on this device', BlockRecharge, { 4: 1 }, 4, 1],
  ['recharge blocked on another device only', BlockRecharge, { 4: 1 }, 5, 7],
])('remote switches: %s', (_, type, entry, os, answer) => {
  openHost({ clientType: CLIENT_TYPE.Xyx, checkConfig: { [PerformType[type]]: entry } }, onOs(os));
  expect(SDKMgr.Ins.getPerformConfig(type, 7)).toBe(answer);
});

it('a switch keeps its first value until the cache is cleared, except when the host blocks recharge', () => {
  openHost();
  const sdk = SDKMgr.Ins;
  const ask = (fallback: number) => sdk.getPerformConfig(LogOpen, fallback);
  const answers = [ask(0), ask(1)];
  sdk.clearCache();
  expect([...answers, ask(1)]).toEqual([0, 0, 1]);
  const before = sdk.getPerformConfig(BlockRecharge, 0);
  sdk.blockRechargeFromThirdSdk = true;
  expect([before, sdk.getPerformConfig(BlockRecharge, 0)]).toEqual([0, true]);
});

it('a host login is tried four times in a row, and a success resets the count', () => {
  const answers = ['err', 'err', '', 'err', 'err', 'err', 'err'];
  let logins = 0;
  const _h5_platform = {
    login: (done: (answer: object) => void) => done({ err: answers[logins++], openid: 'ann' }),
  };
  openHost({}, { _h5_platform });
  const sdk = startSdk();
  LoginMgr.Ins.addEvent();
  const heard: string[] = [];
  sdk.addListener(SDKMgrEvents.LoginCB, () => heard.push('in'));
  sdk.addListener(SDKMgrEvents.SdkLoginFaild, () => heard.push('failed'));
  sdk.sdk.login();
  expect([logins, heard]).toEqual([3, ['in']]);
  sdk.sdk.login();
  expect([logins, heard]).toEqual([7, ['in', 'failed']]);
  expect(LoginMgr.Ins.loginStageType).toBe(LoginStageType.LoadingSdkFaild);
});
