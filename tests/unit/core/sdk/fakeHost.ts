import { vi } from 'vitest';
import type { HostAgent } from '#core/agent/HostAgent';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { HttpMgr } from '#extension/http/HttpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

/** Replaces the host, the network and the log, and records what the client does with them. */
export interface FakeHost {
  /** The queries of the HTTP requests. */
  requests: Record<string, string>[];
  /** Every console line as text. */
  logs: string[];
  toasts: string[];
  /** Whether the directory service answers. */
  isOnline: boolean;
  reply: string;
}

/** Starts the client on a host with this configuration, and records its logs, toasts and requests. */
export function openHost(agent: Partial<HostAgent> = {}, globals: object = {}): FakeHost {
  vi.unstubAllGlobals();
  const host = { HttpSerever: 'https://center.test/game_api', ...agent };
  for (const [name, value] of Object.entries({ agent: host, ...globals })) vi.stubGlobal(name, value);
  const seen: FakeHost = { requests: [], logs: [], toasts: [], isOnline: true, reply: '{}' };
  restart(seen);
  for (const kind of ['log', 'logWarning', 'logError'] as const) {
    vi.spyOn(LogMgr, kind).mockImplementation((...values) => {
      seen.logs.push(values.map((value) => JSON.stringify(value) ?? String(value)).join(' '));
    });
  }
  return seen;
}

/** Restarts the client. Only the device's storage remains. */
export function restart(seen: FakeHost): void {
  forgetSingles();
  HttpMgr.Ins.sender = async (url) => {
    seen.requests.push(Object.fromEntries(new URL(url).searchParams));
    return { status: seen.isOnline ? 200 : 503, text: seen.reply };
  };
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void seen.toasts.push(text));
}

/** Starts the host's SDK and returns its manager. */
export function startSdk(): SDKMgr {
  SDKMgr.Ins.sdkInit(() => {});
  return SDKMgr.Ins;
}
