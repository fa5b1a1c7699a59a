import { afterEach, describe, expect, it, vi } from 'vitest';
import { App, AppEvent } from '#engine/host/App';
import { Device, OS, Platform } from '#engine/host/Device';
import type { HostPage } from '#engine/host/page';
import { SafeStorage, type TextStorage } from '#engine/host/SafeStorage';
import { clock } from '#runtime/Clock';

afterEach(() => vi.restoreAllMocks());

describe('a storage', () => {
  const refuse = () => {
    throw new DOMException('QuotaExceededError');
  };
  const fullStorage: TextStorage = { getItem: () => 'old', setItem: refuse, removeItem: refuse };

  it.each<[string, () => TextStorage | null, string | undefined]>([
    ['is full', () => fullStorage, 'old'],
    ['is switched off', refuse, undefined],
    ['is missing', () => null, undefined],
  ])('that %s is logged once, and keeps values while the game runs', (_, host, before) => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    const storage = new SafeStorage(host);
    expect(storage.getItem('name')).toBe(before);
    storage.setItem('name', 'new');
    expect(storage.getItem('name')).toBe('new');
    storage.removeItem('name');
    expect(storage.getItem('name')).toBeUndefined();
    expect(warn).toHaveBeenCalledOnce();
  });

  it.each([
    ['moves an unreadable entry to another key', false, { name: 'new', 'name.aside': 'odd' }],
    ['leaves an unreadable entry in place when it is full', true, { name: 'odd' }],
  ])('%s', (_, isFull, stored) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const texts = new Map([['name', 'odd']]);
    const storage = new SafeStorage(() => ({
      getItem: (key) => texts.get(key),
      setItem: (key, text) => (isFull && !texts.has(key) ? refuse() : void texts.set(key, text)),
      removeItem: (key) => void texts.delete(key),
    }));
    storage.setAside('name');
    expect(storage.getItem('name')).toBeUndefined();
    expect(storage.setItem('name', 'new')).toBe(!isFull);
    expect(storage.getItem('name')).toBe('new');
    expect(Object.fromEntries(texts)).toEqual(stored);
  });

  it('that has room again stores the newest value', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const texts = new Map<string, string>();
    let isFull = true;
    const storage = new SafeStorage(() => ({
      getItem: (key) => texts.get(key),
      setItem: (key, text) => (isFull ? refuse() : void texts.set(key, text)),
      removeItem: (key) => void texts.delete(key),
    }));
    storage.setItem('name', 'first');
    isFull = false;
    storage.setItem('name', 'second');
    expect([storage.getItem('name'), texts.get('name')]).toEqual(['second', 'second']);
  });
});

const iPad =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15';
const android =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/124.0 Mobile Safari/537.36';

it.each<[string, number, HostPage, OS, string, Platform]>([
  [android, 5, {}, OS.Android, 'chrome', Platform.MobileBrowser],
  [android, 5, { NativeCaller: { call() {} } }, OS.Android, 'chrome', Platform.Native],
  [`${android} MicroMessenger/8.0`, 5, { xyxPlatform: {} }, OS.Android, 'wechat', Platform.MiniGame],
  [iPad, 5, {}, OS.iOS, 'safari', Platform.MobileBrowser],
  [iPad, 0, {}, OS['OS X'], 'safari', Platform.DesktopBrowser],
  [
    'Mozilla/5.0 (Windows NT 10.0) Chrome/124.0 Edg/124.0',
    0,
    {},
    OS.Windows,
    'edge',
    Platform.DesktopBrowser,
  ],
  ['node', 0, {}, OS.Unknown, 'unknown', Platform.DesktopBrowser],
])(
  'recognises the device behind "%s" with %i touch points',
  (userAgent, maxTouchPoints, page, os, browser, platform) => {
    const device = new Device({ userAgent, maxTouchPoints }, page);
    expect([device.os, device.browserType, device.platform]).toEqual([os, browser, platform]);
  },
);

it('reports when the game is hidden and shown, and pauses frames meanwhile', () => {
  const pause = vi.spyOn(clock, 'pauseFrames');
  const page = Object.assign(new EventTarget(), { visibilityState: 'visible' });
  const app = new App(page as unknown as Document);
  const events: string[] = [];
  for (const event of [AppEvent.Hide, AppEvent.Show])
    app.addListener(event, () => events.push(AppEvent[event]));
  for (const state of ['hidden', 'hidden', 'visible']) {
    page.visibilityState = state;
    page.dispatchEvent(new Event('visibilitychange'));
  }
  expect(events).toEqual(['Hide', 'Show']);
  expect(pause.mock.calls).toEqual([[true], [false]]);
});
