import { abortAfter } from '#runtime/abortAfter';
import { clock } from '#runtime/Clock';
import { page } from '../host/page';

/** Milliseconds until a download fails, longer than any file should take. It ends dead connections. */
const DOWNLOAD_TIMEOUT = 60_000;
const RETRIES = 2;
/** Seconds before the first retry; each further delay is three times as long. */
const RETRY_DELAY = 0.2;
/** Status codes of refusals that are worth a retry: request timeout, and too many requests. */
const TEMPORARY_REFUSALS: ReadonlySet<number> = new Set([408, 429]);

export type Fetch = (url: string, options?: RequestInit) => Promise<Response>;

/** The server has no such file, so that a retry is useless. */
export class MissingFileError extends Error {}

/** The connection failed at every try. */
export class LostFileError extends Error {}

/** Loads code that an asset needs. A failed download counts as a lost file, so that the asset is requested again. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load();
  } catch (error) {
    throw new LostFileError(String(error), { cause: error });
  }
}

/** Seconds until a widget requests a file again that was lost to a bad connection. */
export const RELOAD_DELAY = 20;

const fetchFromHost: Fetch = (url, options) =>
  fetch(url, { ...options, signal: abortAfter(DOWNLOAD_TIMEOUT) });

/** Gets the content of files. */
export class Downloader {
  constructor(private readonly fetch: Fetch = fetchFromHost) {}

  /** Loads one file. `retries` is the number of further tries when the connection fails. */
  async load(url: string, retries = RETRIES, options?: RequestInit): Promise<ArrayBuffer> {
    for (let left = retries; ; left--) {
      try {
        return await this.tryOnce(url, options);
      } catch (error) {
        if (error instanceof MissingFileError) throw error;
        if (left <= 0) throw new LostFileError(String(error), { cause: error });
        const delay = RETRY_DELAY * 3 ** (retries - left);
        await new Promise<void>((done) => clock.after(delay, done));
      }
    }
  }

  /**
   * Loads a list of files. The browser's own copy is always revalidated, as a list keeps its name when its content
   * changes.
   */
  async loadList(url: string, retries?: number): Promise<unknown> {
    return JSON.parse(textOf(await this.load(url, retries, { cache: 'no-cache' })));
  }

  private async tryOnce(url: string, options?: RequestInit): Promise<ArrayBuffer> {
    const reply = await this.fetch(url, options);
    // Some servers answer with the game's page when they don't know a file.
    const isPage = reply.headers.get('content-type')?.startsWith('text/html') && !url.includes('.html');
    if (reply.ok && !isPage) return reply.arrayBuffer();
    const { status } = reply;
    const isRefused = status >= 400 && status < 500 && !TEMPORARY_REFUSALS.has(status);
    const message = `${status} ${url}`;
    if (!isPage && !isRefused) throw new Error(message);
    page.followRelease?.();
    throw new MissingFileError(message);
  }
}

export function textOf(content: ArrayBuffer): string {
  return new TextDecoder().decode(content);
}
