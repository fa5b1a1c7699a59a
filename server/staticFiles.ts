import type { Dirent } from 'node:fs';
import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, brotliCompressSync, constants, gzipSync } from 'node:zlib';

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
/** Extensions of files that are sent compressed. */
const compressible = new Set(['.html', '.js', '.css', '.json', '.txt', '.atlas', '.svg', '.wav', '.bin']);

/** A window that is larger than the file takes ten times as long, and saves nothing. */
const brotliFor = ({ length }: Buffer) => {
  const bits = Math.ceil(Math.log2(length + 1));
  const window = Math.min(Math.max(bits, constants.BROTLI_MIN_WINDOW_BITS), constants.BROTLI_DEFAULT_WINDOW);
  return {
    params: { [constants.BROTLI_PARAM_QUALITY]: 9, [constants.BROTLI_PARAM_LGWIN]: window },
  };
};

/** Compression by the name of its encoding, the most effective first. */
const packings: Readonly<Record<string, (plain: Buffer) => Buffer>> = {
  br: (plain) => brotliCompressSync(plain, brotliFor(plain)),
  gzip: (plain) => gzipSync(plain, { level: 9 }),
};

interface CachedFile {
  /** Modification time in milliseconds. */
  time: number;
  plain: Buffer;
  /** Compressed content by encoding, each created at its first request. */
  packed: Record<string, Buffer>;
}

/** Serves the files of one folder, compressed where that helps. */
export class StaticFiles {
  private readonly cache = new Map<string, CachedFile>();

  constructor(private readonly folder: string) {}

  /** Returns false if there is no such file. */
  async serve(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const file = this.find(request.url ?? '/');
    const served = file && (await this.read(file));
    if (!file || !served) return false;
    const packing = compressible.has(extname(file)) ? packingFor(request) : undefined;
    if (packing && !served.packed[packing])
      served.packed[packing] =
        (await readPacked(file, packing, served.time)) ?? packings[packing](served.plain);
    const body = packing ? served.packed[packing] : served.plain;
    response.writeHead(200, {
      'Content-Type': types[extname(file)] ?? 'application/octet-stream',
      'Content-Length': body.length,
      ...(packing ? { 'Content-Encoding': packing } : {}),
      Vary: 'Accept-Encoding',
      // Files with a hash in their name never change.
      'Cache-Control':
        /[-_.][\w-]{5,}\.\w+$/.test(file) && !file.endsWith('.html')
          ? 'max-age=31536000, immutable'
          : 'no-cache',
      // Gives the benchmarks a precise clock.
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

  private async read(file: string): Promise<CachedFile | undefined> {
    const info = await stat(file).catch(() => undefined);
    if (!info?.isFile()) return undefined;
    const cached = this.cache.get(file);
    if (cached?.time === info.mtimeMs) return cached;
    const served = { time: info.mtimeMs, plain: await readFile(file), packed: {} };
    this.cache.set(file, served);
    return served;
  }
}

/** Returns what `packFiles` has written, unless the file has changed since. */
async function readPacked(file: string, packing: string, time: number): Promise<Buffer | undefined> {
  const packed = `${file}.${packing}`;
  const info = await stat(packed).catch(() => undefined);
  return info && info.mtimeMs >= time ? readFile(packed) : undefined;
}

/** Writes a compressed copy beside each file of a folder, so that no server has to compress it again. */
export async function packFiles(folder: string): Promise<void> {
  const files = await readdir(folder, { recursive: true, withFileTypes: true });
  const pack = async (file: string) => {
    const plain = await readFile(file);
    await writeFile(`${file}.br`, await promisify(brotliCompress)(plain, brotliFor(plain)));
  };
  const isPackable = (entry: Dirent) => entry.isFile() && compressible.has(extname(entry.name));
  await Promise.all(files.filter(isPackable).map((entry) => pack(join(entry.parentPath, entry.name))));
}

function packingFor({ headers }: IncomingMessage): string | undefined {
  const accepted = String(headers['accept-encoding'] ?? '').split(/[\s,;]+/);
  return Object.keys(packings).find((name) => accepted.includes(name));
}
