import { spawnSync } from 'node:child_process';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Returns the path of the browser: the value of CHROMIUM, or the first browser that is installed. */
export function findBrowser(): string {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const name of names) {
    const path = spawnSync('which', [name], { encoding: 'utf8' }).stdout.trim();
    if (path) return path;
  }
  throw new Error('No browser found: install chromium, or set CHROMIUM to the path of one');
}

/** Parts of the browser's own window. It would load 400 scripts for them with each page, and start a process for them. */
const windowParts = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'SpareRendererForSitePerProcess'];

/** Launch options of all browsers that a program controls. */
export const browserOptions = () => ({
  executablePath: findBrowser(),
  args: [
    '--disable-quic',
    '--disable-background-networking',
    '--disable-component-update',
    // Draws without a graphics card.
    '--use-gl=angle',
    '--use-angle=swiftshader',
    '--enable-unsafe-swiftshader',
    '--autoplay-policy=user-gesture-required',
    // Otherwise the browser always starts another process, in case that a second page is opened.
    '--renderer-process-limit=1',
    `--disable-features=${windowParts}`,
  ],
});
