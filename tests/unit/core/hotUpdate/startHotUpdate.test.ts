import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import hotUpdateView from '#assets/login/prefabs/view/hotUpdate/hotUpdateView';
import { AgentConfig } from '#core/agent/AgentConfig';
import { UpdateEventCode } from '#core/hotUpdate/NativeServices';
import { GameMgr } from '#core/manager/GameMgr';
import { device } from '#engine/host/Device';
import { buildNode } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { UIMgr } from '#framework/view/UIMgr';
import { startHotUpdate } from '#module/hotUpdate/startHotUpdate';
import { HotUpdateView } from '#module/hotUpdate/view/HotUpdateView';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { FakeShell } from './FakeShell';

let shell: FakeShell;
let opened: [name: string, data: Record<string, () => void> | undefined][] = [];

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  opened = [];
  shell = new FakeShell();
  shell.disk.set('src/project.manifest', '{"version":"1.0","packageUrl":"https://cdn.test/"}');
  vi.stubGlobal('nativeServices', shell);
  vi.stubGlobal('localStorage', { setItem() {} });
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation(((view: { name: string }, _layer: number, data: never) => {
    opened.push([view.name, data]);
  }) as never);
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it.each([
  ['1.0', false, []],
  ['1.1', true, [['HotUpdateView', undefined]]],
])('the version %s keeps the login waiting: %s', (version, waits, views) => {
  expect([startHotUpdate(version), opened]).toEqual([waits, views]);
});

it('on mobile data the player is asked first, and a refusal restarts the login', () => {
  vi.spyOn(device, 'isOnMobileData', 'get').mockReturnValue(true);
  expect(startHotUpdate('1.1')).toBe(true);
  const [[name, data]] = opened;
  expect([name, data]).toMatchObject([
    'MaintainedTipsDialogView',
    { tipStr: '非wifi网络，确定下载吗？', isClickMaskerToClose: false },
  ]);
  data?.cancelCB();
  expect(GameMgr.Ins.restart).toHaveBeenCalledOnce();
  data?.comfirmCB();
  expect(opened.at(-1)?.[0]).toBe('HotUpdateView');
});

it('the screen shows the progress of the download', () => {
  Object.assign(AgentConfig.Ins, { packageVer: '7', resourceVer: '1.1' });
  const errors = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const view = new HotUpdateView();
  view.setUp(buildNode(hotUpdateView));
  const text = (name: string) => view.getComponent(name, Label)?.string;
  const shown = () => [
    text('percentText'),
    text('sizeText'),
    text('updateInfo'),
    view.getComponent('updateProgressBar', ProgressBar)?.progress,
  ];
  view.updateView();
  expect([text('cur_version_lb'), ...shown()]).toEqual(['7_1.1', '0%', '---', '检查更新中. . .', 0]);
  view.addEvents();
  expect(shell.manifest?.text).toContain('project_1.1.manifest');
  const { UPDATE_PROGRESSION, UPDATE_FINISHED } = UpdateEventCode;
  const MB = 1048576;
  shell.send(UPDATE_PROGRESSION, 0, 0);
  expect(shown()).toEqual(['0%', '', '检查更新中. . .', 0]);
  shell.send(UPDATE_PROGRESSION, 1.5 * MB, 3 * MB);
  expect(shown()).toEqual(['50%', '1.5/3M', '正在更新中...', 0.5]);
  shell.send(UPDATE_FINISHED);
  expect(shown()).toEqual(['100%', '1.5/3M', '更新成功', 1]);
  view.removeEvents();
  expect(errors).not.toHaveBeenCalled();
});
