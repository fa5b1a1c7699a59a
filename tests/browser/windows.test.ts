import { expect, it } from 'vitest';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

const host = new GameHost();

it.each([
  [844, 390, true, true],
  [844, 390, false, false],
  [390, 844, true, false],
  // Phones and a tablet whose keyboards are open.
  [390, 430, true, false],
  [360, 230, true, false],
  [1180, 380, true, false],
  [1180, 820, true, false],
])(
  'in a window of %i × %i (touch screen: %s) the page asks to turn the device: %s',
  async (width, height, touch, isAsked) => {
    const player = await host.open({ width, height, touch, waits: false });
    expect(await player.page.locator('#turn').isVisible()).toBe(isAsked);
  },
);

it('the request to turn the device covers a text that is being typed', async () => {
  const { page } = await host.open({ width: 844, height: 390, touch: true, waits: false });
  const front = await page.evaluate(() => {
    const field = document.createElement('input');
    field.style.cssText = 'position:fixed;left:0;top:0';
    document.body.append(field);
    return document.elementFromPoint(5, 5)?.id;
  });
  expect(front).toBe('turn');
});

it('parts at the upper edge stay below a notch, and move back up when the device is turned', async () => {
  const [notch, homeBar] = [59, 34];
  const turn = async ({ page }: Pick<Player, 'page'>, top: number, bottom: number) => {
    const browser = await page.context().newCDPSession(page);
    await browser.send('Emulation.setSafeAreaInsetsOverride', { insets: { top, bottom } });
  };
  const player = await host.open({
    width: 390,
    height: 844,
    prepare: (page) => turn({ page }, notch, homeBar),
  });
  const badge = 'loginView/btn_16age';
  expect((await player.find(badge, TIMEOUT)).y).toBeGreaterThan(notch);
  await turn(player, 0, 0);
  await player.page.setViewportSize({ width: 844, height: 844 });
  await expect.poll(async () => (await player.find(badge)).y).toBeLessThan(notch);
});

it('a window that moves to a monitor with finer pixels is drawn with all of them, though it keeps its size', async () => {
  const size = { width: 390, height: 844 };
  const { page } = await host.open({ ...size, waits: false });
  const drawnWidth = () => page.evaluate(() => document.querySelector('canvas')?.width);
  await expect.poll(drawnWidth).toBe(size.width);
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setDeviceMetricsOverride', { ...size, deviceScaleFactor: 2, mobile: false });
  await expect.poll(drawnWidth).toBe(2 * size.width);
});
