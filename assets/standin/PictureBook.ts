import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import { Downloader } from '#engine/assets/Downloader';
import { webDecoders } from '#engine/assets/webDecoders';
import { ART_INDEX, type ArtIndex, type Place } from './ArtIndex';

/** Retries for the index and for each page, as one lost file costs many pictures. */
const RETRIES = 4;
/** Pictures to be fetched ahead: first those that screens of all kinds show, then the scenes for which some screens wait. */
const COMMON = [/^(icon|kit)\/|^thing\/(badge|chest|crystal)/, /^scene\//];
/** Older browsers ignore the priority. */
const IN_BACKGROUND: RequestInit & { priority: 'low' } = { priority: 'low' };

interface Entry {
  readonly file: string;
  readonly resolution: number;
  readonly place: Place;
  /** Some screens show it much smaller than it is; mipmaps keep it smooth there. */
  readonly needsMipmaps: boolean;
}

/** Lists every baked picture by name, with its page and its place there. */
function listPictures({ mixed, squares }: ArtIndex): Map<string, Entry> {
  const entries = new Map<string, Entry>();
  for (const { file, resolution, pictures } of mixed) {
    const needsMipmaps = resolution > 1;
    for (const [name, place] of Object.entries(pictures)) {
      entries.set(name, { file, resolution, place, needsMipmaps });
    }
  }
  for (const { kind, resolution, side, step, columns, files } of squares) {
    for (const [file, names] of Object.entries(files)) {
      for (const [i, name] of names.split(' ').entries()) {
        const [x, y] = [i % columns, Math.floor(i / columns)].map((n) => n * step + (step - side) / 2);
        entries.set(`${kind}/${name}`, { file, resolution, place: [x, y, side, side], needsMipmaps: true });
      }
    }
  }
  return entries;
}

/** The baked pictures. A page loads when a picture on it is first asked for. */
export class PictureBook {
  private readonly folder: string;
  private readonly downloader = new Downloader();
  /** Loads in progress. */
  private readonly loads = new Map<string, Promise<unknown>>();
  /** Finished loads. Held weakly, as decoded pictures take much of a phone's memory. */
  private readonly loaded = new Map<string, WeakRef<object>>();
  private entries: Map<string, Entry> | undefined;

  constructor(private readonly base: string) {
    this.folder = `${base}/${ART_INDEX}`.replace(/[^/]*$/, '');
  }

  /** Undefined when no picture has this name. Rejects when the network fails; the next call tries again. */
  picture(name: string): Promise<Texture | undefined> {
    return this.shareLoad(`picture ${name}`, async () => {
      const entry = (await this.pictures()).get(name);
      return entry && cut(await this.page(entry), entry);
    });
  }

  /**
   * Downloads all common pages, which stay in the browser's store. A screen learns only from its data which icons it shows, so
   * they would otherwise come after it. One page at a time, so that what the player asks for meanwhile loads first.
   */
  async fetchAhead(): Promise<void> {
    const pictures = [...(await this.pictures())];
    const files = COMMON.flatMap((kind) =>
      pictures.flatMap(([name, { file }]) => (kind.test(name) ? file : [])),
    );
    for (const file of new Set(files)) {
      if (this.loaded.has(file)) continue;
      // A page that gets lost loads when it is needed.
      await this.downloader.load(this.folder + file, 0, IN_BACKGROUND).catch(() => {});
    }
  }

  private async pictures(): Promise<Map<string, Entry>> {
    if (this.entries) return this.entries;
    return this.shareLoad('pictures', async () => {
      const index = await this.downloader.loadList(`${this.base}/${ART_INDEX}`, RETRIES);
      this.entries = listPictures(index as ArtIndex);
      return this.entries;
    });
  }

  private page({ file, resolution, needsMipmaps }: Entry): Promise<TextureSource> {
    return this.shareLoad(file, async () => {
      const { source } = await webDecoders.picture(await this.downloader.load(this.folder + file, RETRIES));
      source.resolution = resolution;
      source.autoGenerateMipmaps = needsMipmaps;
      return source;
    });
  }

  /** Callers share a load while it runs and while its result is in use. Failed loads are tried again. */
  private shareLoad<T extends object | undefined>(key: string, load: () => Promise<T>): Promise<T> {
    const pending = this.loads.get(key) as Promise<T> | undefined;
    if (pending) return pending;
    const result = this.loaded.get(key)?.deref() as T | undefined;
    if (result) return Promise.resolve(result);
    const loading = load();
    this.loads.set(key, loading);
    loading
      .then(
        (value) => value && this.loaded.set(key, new WeakRef(value)),
        () => undefined,
      )
      .finally(() => this.loads.delete(key));
    return loading;
  }
}

function cut(source: TextureSource, { resolution, place }: Entry): Texture {
  const [x, y, width, height, left, top, right, bottom] = place.map((pixels) => pixels / resolution);
  const defaultBorders = left === undefined ? undefined : { left, top, right, bottom };
  return new Texture({ source, frame: new Rectangle(x, y, width, height), defaultBorders });
}
