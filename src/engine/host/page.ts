/** What the host may put on its page for us. Each may be absent. */
export interface HostPage {
  /** The host's configuration object. */
  agent?: object;
  /** The version reply, when the host has fetched it beforehand: text or object. */
  remoAgent?: string | object;
  /** Reloads the page if a newer release has replaced it. Set by the game, and called when a file is missing. */
  followRelease?: () => void;
  /** Starts the engine and its first scene. */
  boot?: () => void;
  /** Marks a host that brings its own runtime. */
  loadRuntime?: () => void;
  /** Loads the game's scripts on mini-game hosts, then goes on. */
  loadMainSrc?: (next: () => void) => void;
  /** Runs before the account login. */
  loadMain?: (next: () => void) => void;
  /** Parameters of the page's address. */
  urlKV?: PageParameters;
  /** Parameters of the link that opened or resumed the game, by kind. The code that uses an entry removes it. */
  onShowQuery?: Record<number, unknown>;
  /** What a web host offers. */
  _h5_platform?: object;
  /** What a mini-game host offers. */
  xyxPlatform?: object;
  /** The native app's bridge for scripts. */
  NativeCaller?: { call(text: string): void };
}

export interface PageParameters {
  /** Heights that the page dictates, in design units. */
  statusBarHeight?: number | string;
  statusBottomHeight?: number | string;
  blockGuideGame?: string;
  [name: string]: number | string | undefined;
}

/** The page's globals. */
export const page = globalThis as HostPage;

/** The page's address with its query. */
export function pageAddress(): string {
  return globalThis.location?.href ?? '';
}

/** Removes a query parameter from the page's address, so that a reload doesn't read it again. */
export function dropParameter(name: string): void {
  const address = pageAddress();
  if (!address.includes(`${name}=`)) return;
  const url = new URL(address);
  url.searchParams.delete(name);
  globalThis.history?.replaceState(history.state, '', url);
}

export function reloadPage(): void {
  globalThis.location?.reload();
}

/** Puts a text on the clipboard; tells whether the host allowed it. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    // Pages without a secure address have no clipboard, only the old command.
    return copyByCommand(text);
  }
}

function copyByCommand(text: string): boolean {
  if (typeof document === 'undefined') return false;
  const field = document.createElement('textarea');
  field.value = text;
  field.readOnly = true;
  field.style.cssText = 'position:fixed;left:-999px';
  document.body.appendChild(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}
