/** Parts of the browser's own window. It would load 400 scripts for them with each page, and start a process for them. */
const windowParts = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'SpareRendererForSitePerProcess'];

/** Launch options of all browsers that a program controls. */
export const browserOptions = () => ({
  // Undefined for the one that Playwright has installed.
  executablePath: process.env.CHROMIUM || undefined,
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
