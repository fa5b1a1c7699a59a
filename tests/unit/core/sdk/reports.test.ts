import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { StandIns } from '#engine/assets/StandIns';
import { Workshop } from '#engine/assets/Workshop';
import { Node } from '#engine/scene/Node';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { Listener } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import { settlePromises } from '#runtime/settlePromises';
import { TimeMgr } from '#runtime/TimeMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { type FakeHost, openHost, restart } from './fakeHost';

let host: FakeHost;
/** Types of the reports that the host's own SDK receives. */
let hostReports: string[] = [];
const _h5_platform = { gameReport: ({ type }: { type: string }) => void hostReports.push(type) };

beforeEach(() => {
  const stored = new Map<string, string>();
  const localStorage = {
    getItem: (key: string) => stored.get(key),
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  };
  hostReports = [];
  host = openHost({}, { _h5_platform, localStorage });
  UserCacheMgr.Ins.login('1');
});
afterEach(() => vi.restoreAllMocks());

async function report(node: ReportType, extra?: unknown): Promise<string[]> {
  const before = host.requests.length;
  SDKMgr.Ins.nodeRecord(node, extra);
  await settlePromises();
  return host.requests.slice(before).map(({ node }) => node);
}

it('a milestone is reported only once, unless the service was unreachable', async () => {
  host.isOnline = false;
  expect(await report(ReportType.InitGame)).toEqual(['100']);
  host.isOnline = true;
  expect(await report(ReportType.InitGame)).toEqual(['100']);
  expect(await report(ReportType.LoginSucc)).toEqual(['1600']);
  restart(host);
  UserCacheMgr.Ins.login('1');
  expect([await report(ReportType.InitGame), await report(ReportType.LoginSucc)]).toEqual([[], []]);
  // Milestones before the login are reported once for each device, later ones once for each player.
  UserCacheMgr.Ins.login('2');
  SDKMgr.Ins.clear();
  expect([await report(ReportType.InitGame), await report(ReportType.LoginSucc)]).toEqual([[], ['1600']]);
  // The host's SDK receives every report.
  expect(hostReports).toEqual([
    'InitGame',
    'InitGame',
    'LoginSucc',
    'InitGame',
    'LoginSucc',
    'InitGame',
    'LoginSucc',
  ]);
});

it('an answer after a change of players marks no milestone of the new player as reported', async () => {
  SDKMgr.Ins.nodeRecord(ReportType.LoginSucc);
  UserCacheMgr.Ins.login('2');
  SDKMgr.Ins.clear();
  await settlePromises();
  expect(await report(ReportType.LoginSucc)).toEqual(['1600']);
});

it.each([
  [10, [], undefined],
  [11, ['10000'], '挑战第10关胜利'],
  [20, ['10000'], '挑战第10关胜利'],
  [21, ['10100'], '挑战第20关胜利'],
])('victories are reported every ten sections: section %i as %o', async (section, nodes, text) => {
  expect(await report(ReportType.ChallengeSucc, { section })).toEqual(nodes);
  expect(host.requests.at(-1)?.nodeDesc).toBe(text);
});

it('adverts are reported every time, with their type', async () => {
  for (const ads_type of [1, 2]) await report(ReportType.PlayAds, { ads_type });
  expect(host.requests.map(({ ext }) => ext)).toEqual(['{"ads_type":1}', '{"ads_type":2}']);
});

it('the service receives no reports if the channel forbids it, nor from a mini-game host before the login', async () => {
  const { checkConfig } = AgentConfig.Ins;
  vi.spyOn(DeviceUtils.Ins, 'IsXyx', 'get').mockReturnValue(true);
  expect(await report(ReportType.InitGame)).toEqual([]);
  AgentMgr.Ins.account = 'ann';
  checkConfig.StopHomeReport = 1;
  SDKMgr.Ins.clearCache();
  expect(await report(ReportType.InitGame)).toEqual([]);
  checkConfig.StopHomeReport = 0;
  SDKMgr.Ins.clearCache();
  expect(await report(ReportType.InitGame)).toEqual(['100']);
  expect(hostReports).toHaveLength(3);
});

it('an error is reported once for each message and file, with its stack', async () => {
  SDKMgr.Ins.startWatchError();
  const { onerror } = globalThis;
  for (const file of ['a.js', 'a.js', 'b.js']) onerror?.('oops', file, 3, 9, { stack: 'here' } as Error);
  SDKMgr.Ins.customReportError('lost', '');
  await settlePromises();
  expect(host.requests.map(({ detail }) => JSON.parse(detail))).toEqual([
    { errorMessage: 'oops', scriptURI: 'a.js', lineNumber: 3, columnNumber: 9, errorObj: 'here' },
    { errorMessage: 'oops', scriptURI: 'b.js', lineNumber: 3, columnNumber: 9, errorObj: 'here' },
    { errorMessage: 'lost', errorObj: '' },
  ]);
  AgentConfig.Ins.checkConfig.LogOpen = 1;
  SDKMgr.Ins.clearCache();
  SDKMgr.Ins.customReportError('new', '');
  await settlePromises();
  expect(host.requests).toHaveLength(3);
});

const fail = (what: string) => () => {
  throw new Error(what);
};

it.each<[string, () => void]>([
  [
    'a listener',
    () => {
      const source = new Listener();
      source.addListener(1, fail('a listener'));
      source.dispatchEvent(1);
    },
  ],
  [
    'a timer',
    () => {
      TimeMgr.callLater(0, fail('a timer'));
      TimeMgr.Ins.onUpdate(1);
    },
  ],
  [
    'a frame',
    () => {
      UpdateMgr.addUpdateHandler({ onUpdate: fail('a frame') });
      UpdateMgr.onUpdate(1);
    },
  ],
  [
    'a node event',
    () => {
      const node = new Node();
      node.on('tap', fail('a node event'));
      node.emit('tap');
    },
  ],
  [
    'a promise',
    () => (globalThis.onunhandledrejection as (event: object) => void)({ reason: new Error('a promise') }),
  ],
])('an error is reported once, wherever it is thrown: %s', async (what, goWrong) => {
  vi.mocked(LogMgr.logError).mockRestore();
  vi.spyOn(console, 'error').mockReturnValue();
  SDKMgr.Ins.startWatchError();
  goWrong();
  goWrong();
  await settlePromises();
  const reports = host.requests.map(({ detail }) => JSON.parse(detail));
  expect(reports).toHaveLength(1);
  expect(reports[0].errorMessage).toContain(what);
  expect(reports[0].scriptURI).toMatch(/reports\.test/);
});

it('missing files with stand-ins are logged in one line for each type, and not reported', () => {
  SDKMgr.Ins.startWatchError();
  const workshop = new Workshop({ standIns: {} as StandIns });
  for (const path of ['bag/icon/1', 'bag/icon/2', 'shop/ui/3']) workshop.standInsFor(path, 'picture');
  workshop.standInsFor('shop/ui/4', 'skeleton');
  expect([host.logs.length, host.requests]).toEqual([2, []]);
});
