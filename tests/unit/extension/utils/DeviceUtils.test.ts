import { afterEach, beforeEach, expect, it } from 'vitest';
import { engine } from '#engine/Engine';
import { device, Platform } from '#engine/host/Device';
import { page } from '#engine/host/page';
import { DeviceUtils } from '#extension/utils/DeviceUtils';

const originalDevice = { isMobile: device.isMobile, platform: device.platform };

let utils: DeviceUtils;
beforeEach(() => {
  utils = new DeviceUtils();
});
afterEach(() => {
  Object.assign(device, originalDevice);
  page.urlKV = undefined;
  engine.resize(720, 1280, { top: 0, bottom: 0, left: 0, right: 0 });
});

it.each([
  [
    Platform.MobileBrowser,
    true,
    { IsNative: false, IsHtml5: false, IsMobile: false, IsPC: false, IsXyx: false },
  ],
  [
    Platform.DesktopBrowser,
    false,
    { IsNative: false, IsHtml5: false, IsMobile: false, IsPC: true, IsXyx: false },
  ],
  [Platform.Native, true, { IsNative: true, IsHtml5: true, IsMobile: true, IsPC: false, IsXyx: false }],
  [Platform.MiniGame, true, { IsNative: false, IsHtml5: false, IsMobile: true, IsPC: false, IsXyx: true }],
])('recognises the type of the host (%i, mobile: %s)', (platform, isMobile, answers) => {
  Object.assign(device, { platform, isMobile });
  expect(utils).toMatchObject(answers);
});

it('measures the heights of the system bars once', () => {
  engine.resize(1440, 3200, { top: 100, bottom: 60, left: 0, right: 0 });
  expect([utils.statusBarHeight, utils.statusBottomHeight]).toEqual([50, 30]);
  engine.resize(1440, 3200, { top: 0, bottom: 0, left: 0, right: 0 });
  expect([utils.statusBarHeight, utils.statusBarHeight02, utils.statusBottomHeight]).toEqual([50, 0, 30]);
});

it("uses the heights from the page's parameters, 0 included", () => {
  engine.resize(1440, 3200, { top: 100, bottom: 60, left: 0, right: 0 });
  page.urlKV = { statusBarHeight: 0, statusBottomHeight: '12' };
  expect([utils.statusBarHeight, utils.statusBottomHeight]).toEqual([0, 12]);
});

it.each([
  [1000, 0.78125, 157.5],
  [1280, 1, 0],
  [2400, 1, 0],
])('scales a window %i pixels high by %d', (height, scale, width) => {
  engine.resize(720, height);
  expect([utils.additionScale(), utils.additionWidth()]).toEqual([scale, width]);
});
