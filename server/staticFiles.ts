import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize, sep } from 'node:path';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.atlas': 'text/plain; charset=utf-8',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.wav': 'audio/wav',
  '.mp3': 'audio/mpeg',
  '.ogg': 'audio/ogg',
  '.m4a': 'audio/mp4',
};
const packed = new Set(['.html', '.js', '.css', '.json', '.txt', '.atlas', '.svg', '.wav', '.bin']);

/** What browsers take, the smaller one first. */
const packings: Readonly<Record<string, (plain: Buffer) => Buffer>> = {
  br: (plain) => brotliCompressSync(plain, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (plain) => gzipSync(plain, { level: 9 }),
};

interface Served {
  time: number;
  plain: Buffer;
  /** By their names in `packings`, each made when somebody first wants it. */
  packed: Record<string, Buffer>;
}

/** Serves the files of one folder, what packs well compressed, and nothing outside it. */
export class StaticFiles {
  private readonly kept = new Map<string, Served>();

  constructor(private readonly folder: string) {}

  /** Answers whether there was such a file. */
  async serve(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const file = this.find(request.url ?? '/');
    const served = file && (await this.read(file));
    if (!file || !served) return false;
    const packing = packed.has(extname(file)) ? packingFor(request) : undefined;
    if (packing) served.packed[packing] ??= packings[packing](served.plain);
    const body = packing ? served.packed[packing] : served.plain;
    response.writeHead(200, {
      'Content-Type': types[extname(file)] ?? 'application/octet-stream',
      'Content-Length': body.length,
      ...(packing ? { 'Content-Encoding': packing } : {}),
      Vary: 'Accept-Encoding',
      // Names with a hash never change what they hold.
      'Cache-Control':
        /[-_.][\w-]{5,}\.\w+$/.test(file) && !file.endsWith('.html')
          ? 'max-age=31536000, immutable'
          : 'no-cache',
      // Precise clocks for the benchmarks.
      'Cross-Origin-Opener-Policy': 'same-origin',
      'Cross-Origin-Embedder-Policy': 'credentialless',
    });
    response.end(request.method === 'HEAD' ? undefined : body);
    return true;
  }

  private find(url: string): string | undefined {
    let path: string;
    try {
      path = decodeURIComponent(new URL(url, 'http://host').pathname);
    } catch {
      return undefined;
    }
    const file = normalize(join(this.folder, path.endsWith('/') ? `${path}index.html` : path));
    return file.startsWith(this.folder + sep) && !file.includes('\0') ? file : undefined;
  }

  private async read(file: string): Promise<Served | undefined> {
    const info = await stat(file).catch(() => undefined);
    if (!info?.isFile()) return undefined;
    const old = this.kept.get(file);
    if (old?.time === info.mtimeMs) return old;
    const served = { time: info.mtimeMs, plain: await readFile(file), packed: {} };
    this.kept.set(file, served);
    return served;
  }
}

function packingFor({ headers }: IncomingMessage): string | undefined {
  const accepted = String(headers['accept-encoding'] ?? '').split(/[\s,;]+/);
  return Object.keys(packings).find((name) => accepted.includes(name));
}
