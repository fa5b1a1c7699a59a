import { page } from './page';

/** The numbers travel in requests and key the remote switches. */
export enum OS {
  Windows = 1,
  'OS X' = 2,
  Linux = 3,
  iOS = 4,
  Android = 5,
  Unknown = 6,
}

export enum Platform {
  DesktopBrowser = 1,
  MobileBrowser = 2,
  /** The native app's shell. */
  Native = 3,
  /** One of the runtimes for mini-games. */
  MiniGame = 4,
}

/** The members of `navigator` that describe the browser. */
interface Browser {
  readonly userAgent: string;
  readonly maxTouchPoints?: number;
  readonly connection?: { readonly type?: string };
}

/** Browser types by a pattern in the user agent. Browsers that are built on another one come before it. */
const BROWSERS: readonly (readonly [RegExp, string])[] = [
  [/MicroMessenger/i, 'wechat'],
  [/QQBrowser/i, 'qqbrowser'],
  [/\bQQ\//i, 'qq'],
  [/UCBrowser/i, 'uc'],
  [/MiuiBrowser/i, 'miui'],
  [/SamsungBrowser/i, 'samsung'],
  [/Edg(e|A|iOS)?\//i, 'edge'],
  [/OPR\//i, 'opera'],
  [/Firefox|FxiOS/i, 'firefox'],
  [/Chrome|CriOS/i, 'chrome'],
  [/Safari/i, 'safari'],
];

/** Facts about the device and the host. */
export class Device {
  readonly os: OS;
  readonly isMobile: boolean;
  readonly browserType: string;
  readonly platform: Platform;
  /** Where a simulator keeps the game's data; empty on a real device. */
  dataPath = '';

  constructor(
    private readonly browser: Browser,
    host = page,
  ) {
    const { userAgent } = browser;
    this.os = osOf(browser);
    this.isMobile = this.os === OS.iOS || this.os === OS.Android;
    this.browserType = BROWSERS.find(([sign]) => sign.test(userAgent))?.[1] ?? 'unknown';
    if (host.xyxPlatform) this.platform = Platform.MiniGame;
    else if (host.NativeCaller) this.platform = Platform.Native;
    else this.platform = this.isMobile ? Platform.MobileBrowser : Platform.DesktopBrowser;
  }

  get osName(): string {
    return OS[this.os];
  }

  /** Whether downloads may cost the player money. */
  get isOnMobileData(): boolean {
    return this.browser.connection?.type === 'cellular';
  }
}

function osOf({ userAgent, maxTouchPoints = 0 }: Browser): OS {
  if (/Android/i.test(userAgent)) return OS.Android;
  // Tablets identify as desktop computers, which have no touch screen.
  if (/iPhone|iPad|iPod/i.test(userAgent) || (/Macintosh/i.test(userAgent) && maxTouchPoints > 1))
    return OS.iOS;
  if (/Windows/i.test(userAgent)) return OS.Windows;
  if (/Mac OS X|Macintosh/i.test(userAgent)) return OS['OS X'];
  return /Linux/i.test(userAgent) ? OS.Linux : OS.Unknown;
}

export const device = new Device(globalThis.navigator ?? { userAgent: '' });
