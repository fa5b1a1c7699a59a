import { clock } from '#runtime/Clock';

/** Longer than any file should take: a line that has gone dead is an error too. */
const LONGEST_WAIT = 60_000;
const RETRIES = 2;
/** Milliseconds before the first further try; each next pause is three times as long. */
const PAUSE = 200;
/** Refusals that last for a moment: a time-out, and too many requests. */
const COMES_LATER: ReadonlySet<number> = new Set([408, 429]);

export type Fetch = (url: string) => Promise<Response>;

/** What a download of several files tells while it goes on. */
export type Progress = (finished: number, total: number, item: DownloadItem) => void;

export interface DownloadItem {
  readonly url: string;
  readonly options: DownloadOptions;
}

export interface DownloadOptions {
  /** The caller's own mark, handed back with each report. */
  readonly myLoadId?: number | string;
}

/** The server has no such file, so that asking again is of no use. */
export class MissingFileError extends Error {}

/** The line has failed at every try. */
export class LostFileError extends Error {}

/** Seconds after which a widget that lasts asks again for what the line has lost. */
export const ASK_AGAIN = 20;

export const fetchFromHost = (url: string, options?: RequestInit): Promise<Response> =>
  fetch(url, { ...options, signal: AbortSignal.timeout(LONGEST_WAIT) });

/** Gets the content of files. */
export class Downloader {
  constructor(private readonly fetch: Fetch = fetchFromHost) {}

  /** One file, with so many more tries when the line fails. */
  async load(url: string, retries = RETRIES): Promise<ArrayBuffer> {
    for (let left = retries; ; left--) {
      try {
        return await this.tryOnce(url);
      } catch (error) {
        if (error instanceof MissingFileError) throw error;
        if (left <= 0) throw new LostFileError(String(error), { cause: error });
        const pause = PAUSE * 3 ** (retries - left);
        await new Promise<void>((done) => clock.after(pause, done));
      }
    }
  }

  async loadJson(url: string, retries?: number): Promise<unknown> {
    return JSON.parse(textOf(await this.load(url, retries)));
  }

  /** Several files side by side, by their addresses. One that fails ends it. */
  async loadAll(
    urls: readonly string[],
    onProgress?: Progress,
    options: DownloadOptions = {},
  ): Promise<Map<string, ArrayBuffer>> {
    const contents = new Map<string, ArrayBuffer>();
    const wanted = [...new Set(urls)];
    await Promise.all(
      wanted.map(async (url) => {
        contents.set(url, await this.load(url));
        onProgress?.(contents.size, wanted.length, { url, options });
      }),
    );
    return contents;
  }

  private async tryOnce(url: string): Promise<ArrayBuffer> {
    const reply = await this.fetch(url);
    // Some servers answer with the game's page when they don't know a file.
    const isPage = reply.headers.get('content-type')?.startsWith('text/html') && !url.includes('.html');
    if (reply.ok && !isPage) return reply.arrayBuffer();
    const { status } = reply;
    const isRefused = status >= 400 && status < 500 && !COMES_LATER.has(status);
    const message = `${status} ${url}`;
    throw isPage || isRefused ? new MissingFileError(message) : new Error(message);
  }
}

export function textOf(content: ArrayBuffer): string {
  return new TextDecoder().decode(content);
}
