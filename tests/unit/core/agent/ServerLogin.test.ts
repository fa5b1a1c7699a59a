import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import type { ServerRecord } from '#core/agent/servers';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { clock } from '#runtime/Clock';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { muteLog } from '../../muteLog';

const server = { s_id: 3, area: 3, list_name: 'A', s_ip: 'a', sPort: 1 } as ServerRecord;
let lines: { readyState: number; url: string; onopen?: () => void; send(): void; close(): void }[];

beforeEach(() => {
  clock.takeOver();
  forgetSingles();
  muteLog();
  vi.spyOn(SDKMgr.Ins, 'nodeRecord').mockReturnValue();
  vi.spyOn(SDKMgr.Ins, 'customReportError').mockReturnValue();
  lines = [];
  SocketMgr.Ins.openSocket = (url) => {
    lines.push({ readyState: 0, url, send() {}, close() {} });
    return lines.at(-1) as never;
  };
  AgentMgr.Ins.selectServer = server;
  AgentMgr.Ins.connectLoginServer();
  SocketMgr.Ins.testClose();
});
afterEach(() => {
  AgentMgr.Ins.manualClose();
  vi.restoreAllMocks();
});

it.each([
  ['nothing else happens', () => {}, 2],
  [
    'the line was opened from elsewhere',
    () => {
      SocketMgr.Ins.reconnect();
      Object.assign(lines[1] as object, { readyState: 1 });
      lines[1]?.onopen?.();
    },
    2,
  ],
  ['the game starts again', () => AgentMgr.Ins.clear(), 1],
  ['the account has logged in elsewhere', () => AgentMgr.Ins.manualClose(), 1],
])('a lost line is tried again after 2 s, once: %s', (_name, meanwhile, count) => {
  meanwhile();
  TimeMgr.Ins.onUpdate(3);
  expect(lines.length).toBe(count);
});
