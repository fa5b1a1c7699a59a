import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import { Downloader, fetchFromHost } from '#engine/assets/Downloader';
import { webDecoders } from '#engine/assets/webDecoders';
import { ART_INDEX, type ArtIndex, type Place } from './ArtIndex';

/** Many pictures stand on each page: worth some seconds of patience with a bad line. */
const RETRIES = 4;

interface Entry {
  readonly file: string;
  readonly resolution: number;
  readonly place: Place;
  /** Shown small in places, where it needs smaller copies of itself to stay smooth. */
  readonly shrinks: boolean;
}

/** Where every baked picture stands. */
function listPictures({ mixed, squares }: ArtIndex): Map<string, Entry> {
  const entries = new Map<string, Entry>();
  for (const { file, resolution, pictures } of mixed) {
    const shrinks = resolution > 1;
    for (const [name, place] of Object.entries(pictures)) {
      entries.set(name, { file, resolution, place, shrinks });
    }
  }
  for (const { kind, resolution, side, step, columns, files } of squares) {
    for (const [file, names] of Object.entries(files)) {
      for (const [i, name] of names.split(' ').entries()) {
        const [x, y] = [i % columns, Math.floor(i / columns)].map((n) => n * step + (step - side) / 2);
        entries.set(`${kind}/${name}`, { file, resolution, place: [x, y, side, side], shrinks: true });
      }
    }
  }
  return entries;
}

/** The baked pictures. A page loads when a picture on it is first asked for. */
export class PictureBook {
  private readonly folder: string;
  private readonly pages = new Downloader();
  /** Only the index's content tells whether it is the newest. */
  private readonly index = new Downloader((url) => fetchFromHost(url, { cache: 'no-cache' }));
  /** What is under way. */
  private readonly loads = new Map<string, Promise<unknown>>();
  /** What has come, as long as somebody shows it: decoded pictures take a phone's memory. */
  private readonly made = new Map<string, WeakRef<object>>();
  private entries: Map<string, Entry> | undefined;

  constructor(private readonly base: string) {
    this.folder = `${base}/${ART_INDEX}`.replace(/[^/]*$/, '');
  }

  /** Nothing when no picture has this name. Rejects when the network fails; the next call tries again. */
  picture(name: string): Promise<Texture | undefined> {
    return this.once(`picture ${name}`, async () => {
      const entry = (await this.pictures()).get(name);
      return entry && cut(await this.page(entry), entry);
    });
  }

  private async pictures(): Promise<Map<string, Entry>> {
    if (this.entries) return this.entries;
    return this.once('pictures', async () => {
      const index = await this.index.loadJson(`${this.base}/${ART_INDEX}`, RETRIES);
      this.entries = listPictures(index as ArtIndex);
      return this.entries;
    });
  }

  private page({ file, resolution, shrinks }: Entry): Promise<TextureSource> {
    return this.once(file, async () => {
      const { source } = await webDecoders.picture(await this.pages.load(this.folder + file, RETRIES));
      source.resolution = resolution;
      source.autoGenerateMipmaps = shrinks;
      return source;
    });
  }

  /** Makes a thing once, as long as somebody holds it. What has failed is tried again. */
  private once<T extends object | undefined>(key: string, load: () => Promise<T>): Promise<T> {
    const known = this.loads.get(key) as Promise<T> | undefined;
    if (known) return known;
    const held = this.made.get(key)?.deref() as T | undefined;
    if (held) return Promise.resolve(held);
    const loading = load();
    this.loads.set(key, loading);
    loading
      .then(
        (value) => value && this.made.set(key, new WeakRef(value)),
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
