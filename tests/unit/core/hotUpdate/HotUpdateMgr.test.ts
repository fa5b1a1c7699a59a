import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { HotUpdateEventType } from '#core/hotUpdate/HotUpdateEventType';
import { UpdateEventCode } from '#core/hotUpdate/NativeServices';
import { GameMgr } from '#core/manager/GameMgr';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { clock } from '#runtime/Clock';
import { md5 } from '#runtime/Digest';
import { forgetSingles } from '#runtime/single';
import { muteLog } from '../../muteLog';
import { FakeShell } from './FakeShell';

const STORED = 'data/hotUpdateDir/project.manifest';
const PACKED = 'src/project.manifest';
const manifest = (version: string, packageUrl = 'https://cdn.test/') =>
  JSON.stringify({ version, packageUrl, assets: { a: 1 } });

let shell: FakeShell;
let reload: ReturnType<typeof vi.fn>;
const stored = new Map<string, string>();

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  shell = new FakeShell();
  shell.disk.set(PACKED, manifest('1.0'));
  reload = vi.fn();
  vi.stubGlobal('nativeServices', shell);
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('localStorage', { setItem: (key: string, text: string) => void stored.set(key, text) });
  muteLog();
  vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/** Returns the manager, and a list that collects its messages. */
function open(): { updates: HotUpdateMgr; messages: string[] } {
  const updates = HotUpdateMgr.Ins as HotUpdateMgr;
  const messages: string[] = [];
  for (const event of [HotUpdateEventType.HotUpdateFail, HotUpdateEventType.HotUpdateSuccess])
    updates.addListener(event, (_, [message]) => messages.push(message as string));
  return { updates, messages };
}

it('the manager exists only in the native app', () => {
  vi.stubGlobal('nativeServices', undefined);
  expect(HotUpdateMgr.Ins).toBeUndefined();
});

it.each([
  ['the package', undefined, '1.0', false],
  ['an earlier update', manifest('1.2'), '1.0', true],
  ['an update whose manifest was only written in part', manifest('1.2').slice(0, 40), '1.0', false],
])('asks for an update once, when the version differs from that of %s', (_, text, version, differs) => {
  if (text) shell.disk.set(STORED, text);
  const { updates } = open();
  expect([updates.checkUpdate(''), updates.checkUpdate(version), updates.checkUpdate('9')]).toEqual([
    false,
    differs,
    false,
  ]);
});

it("sets the requested version in the device's manifest, and keeps the rest of it", () => {
  open().updates.startUpdate('1.3');
  const expected = {
    ...JSON.parse(manifest('1.0')),
    remoteManifestUrl: 'https://cdn.test/project_1.3.manifest',
    remoteVersionUrl: 'https://cdn.test/version_1.3.manifest',
  };
  expect(JSON.parse(shell.manifest?.text ?? '')).toEqual(expected);
  expect(JSON.parse(shell.disk.get(STORED) ?? '')).toEqual(expected);
  expect(shell.calls).toEqual(['folder data/hotUpdateDir', 'update']);
});

describe('a downloaded file', () => {
  const code = 'start();';
  it.each([
    ['unchanged', 'js/a.js', code, false, true],
    ['changed in transit', 'js/a.js', 'steal();', false, false],
    ['unreadable', 'js/a.js', undefined, false, false],
    ['compressed and unchanged', 'js/a.zip', code, true, true],
    ['compressed and changed', 'js/a.zip', 'steal();', true, false],
    ['above the storage folder', '../a.js', code, false, false],
    ['above the storage folder, through a subfolder', 'js/../../a.js', code, false, false],
    ['above the storage folder, with backslashes', 'js\\..\\..\\a.js', code, false, false],
    ['at an absolute path', '/system/a.js', code, false, false],
    ['on another drive', 'C:\\a.js', code, false, false],
  ])('%s: %s', (_, path, content, compressed, passes) => {
    open();
    if (content) shell.disk.set('data/temp', content);
    expect(shell.verify('data/temp', { path, md5: md5(code), compressed })).toBe(passes);
  });
});

const MANIFEST_FAILED = '下载远程manifest失败或解析远程manifest失败';
const RETRYING = '正在尝试重新下载失败的资源，请稍候. . .';

it('the retry button restarts an update whose manifest failed to load', () => {
  const { updates, messages } = open();
  updates.startUpdate('1.3');
  shell.send(UpdateEventCode.ERROR_DOWNLOAD_MANIFEST);
  updates._retry();
  expect(shell.calls.filter((call) => call === 'update')).toHaveLength(2);
  shell.send(UpdateEventCode.ERROR_PARSE_MANIFEST);
  expect(messages).toEqual([MANIFEST_FAILED, RETRYING, MANIFEST_FAILED]);
});

it('manifests are never loaded over plain HTTP', () => {
  shell.disk.set(PACKED, manifest('1.0', 'http://cdn.test/'));
  const { updates, messages } = open();
  updates.startUpdate('1.3');
  expect([messages, shell.calls]).toEqual([[MANIFEST_FAILED], []]);
});

it('failed files are downloaded again three times, then whenever the player retries', () => {
  const { updates, messages } = open();
  updates.startUpdate('1.3');
  shell.calls.length = 0;
  for (let i = 0; i < 4; i++) shell.send(UpdateEventCode.UPDATE_FAILED);
  expect([shell.calls.length, messages.at(-1)]).toEqual([3, '更新失败']);
  updates._retry();
  expect(shell.calls).toEqual(Array(4).fill('failed files'));
});

it('an update puts its files before those of the package and restarts the game', async () => {
  const { updates, messages } = open();
  updates.startUpdate('1.3');
  shell.send(UpdateEventCode.UPDATE_FINISHED);
  const paths = ['data/hotUpdateDir/', 'package/'];
  expect([shell.searchPaths, JSON.parse(stored.get('HotUpdateSearchPaths') ?? '')]).toEqual([paths, paths]);
  // Further requests of the player are ignored.
  updates._retry();
  updates.startUpdate('1.3');
  await clock.advance(999);
  expect(reload).not.toHaveBeenCalled();
  await clock.advance(1);
  expect(reload).toHaveBeenCalledOnce();
  expect(messages).toEqual(['更新成功', '重新启动游戏中...']);
  expect(shell.calls.filter((call) => call !== 'update')).toEqual(['folder data/hotUpdateDir']);
});

it('the login continues when there was nothing to update', () => {
  const { updates } = open();
  updates.checkUpdate('1.3');
  updates.startUpdate('1.3');
  shell.send(UpdateEventCode.ALREADY_UP_TO_DATE);
  expect(GameMgr.Ins.restart).toHaveBeenCalledOnce();
  // The restarted login doesn't ask for the update again.
  expect(updates.checkUpdate('1.3')).toBe(false);
});
