import type { Asset, AssetClass } from './Asset';
import { AudioClip } from './AudioClip';
import { BinaryAsset } from './BinaryAsset';
import { textOf } from './Downloader';
import { FontAsset } from './FontAsset';
import { fromContent, PICTURES, SOUNDS, TEXTS } from './fromContent';
import { JsonAsset } from './JsonAsset';
import { MaterialAsset } from './MaterialAsset';
import { PrefabAsset } from './PrefabAsset';
import { folderOf, nameOf } from './paths';
import { SkeletonAsset } from './SkeletonAsset';
import { FRAME_SUFFIX, SpriteFrame } from './SpriteFrame';
import { TextAsset } from './TextAsset';
import { TextureAsset } from './TextureAsset';
import type { Workshop } from './Workshop';

/** Where the files of an asset come from: its bundle. */
export interface Shelf {
  readonly name: string;
  readonly workshop: Workshop;
  /** The content of a file that is listed. */
  read(file: string): Promise<ArrayBuffer>;
  load<T extends Asset>(path: string, type: AssetClass<T>): Promise<T>;
}

/** Makes an asset by its path in the bundle. `extension` is that of its file, undefined if there is none. */
type Make = (shelf: Shelf, path: string, extension?: string) => Promise<Asset>;

/** How one kind of asset is found and made. */
export interface Kind {
  /** Extensions of the files that can hold it. */
  readonly extensions: readonly string[];
  readonly make: Make;
  /** Suffix of its key, where another kind of asset is made from the same file. */
  readonly suffix?: string;
}

const plainFile: Make = async (shelf, path, extension) => {
  if (!extension) throw new Error(`No file for "${shelf.name}/${path}"`);
  return fromContent(shelf.workshop, extension, await shelf.read(path + extension));
};

const texture: Make = async (shelf, path, extension) => {
  if (extension) return plainFile(shelf, path, extension);
  const fullPath = `${shelf.name}/${path}`;
  return new TextureAsset(await shelf.workshop.standInsFor(fullPath, 'picture').picture(fullPath), true);
};

const spriteFrame: Make = async (shelf, path) => SpriteFrame.over(await shelf.load(path, TextureAsset));

const sound: Make = async (shelf, path, extension) => {
  if (extension) return plainFile(shelf, path, extension);
  const fullPath = `${shelf.name}/${path}`;
  const content = await shelf.workshop.standInsFor(fullPath, 'sound').sound(fullPath);
  return new AudioClip(content && (await (await shelf.workshop.getDecoders()).sound(content)));
};

const skeleton: Make = async (shelf, path, extension) => {
  const { workshop } = shelf;
  const fullPath = `${shelf.name}/${path}`;
  if (!extension)
    return new SkeletonAsset(await workshop.standInsFor(fullPath, 'skeleton').skeleton(fullPath));
  const [json, atlas] = await Promise.all([shelf.read(`${path}.json`), shelf.read(`${path}.atlas`)]);
  const decoders = await workshop.getDecoders();
  const { data, pages } = await decoders.skeleton(
    JSON.parse(textOf(json)),
    textOf(atlas),
    async (page, premultiplied) => decoders.picture(await shelf.read(folderOf(path) + page), premultiplied),
  );
  return new SkeletonAsset(data, pages);
};

const font: Make = async (shelf, path, extension) => {
  const { name, workshop } = shelf;
  const family = `${name}/${path}`;
  if (!extension) {
    workshop.standInsFor(family, 'font');
    return new FontAsset('');
  }
  const content = await shelf.read(path + extension);
  const decoders = await workshop.getDecoders();
  const isBitmap = extension === '.fnt';
  if (isBitmap) {
    const loadPage = async (page: string) => decoders.picture(await shelf.read(folderOf(path) + page));
    await decoders.bitmapFont(family, textOf(content), loadPage);
  } else await decoders.font(family, content);
  return new FontAsset(family, isBitmap).addRef();
};

const prefab: Make = async ({ name, workshop }, path) =>
  new PrefabAsset(nameOf(path), await workshop.loadPrefab(`${name}/${path}`));

const material: Make = async () => new MaterialAsset();

export const kinds: ReadonlyMap<AssetClass, Kind> = new Map<AssetClass, Kind>([
  [SpriteFrame, { extensions: PICTURES, make: spriteFrame, suffix: FRAME_SUFFIX }],
  [TextureAsset, { extensions: PICTURES, make: texture }],
  [SkeletonAsset, { extensions: ['.json'], make: skeleton, suffix: '.skeleton' }],
  [FontAsset, { extensions: ['.ttf', '.woff2', '.otf', '.fnt'], make: font }],
  [AudioClip, { extensions: SOUNDS, make: sound }],
  [JsonAsset, { extensions: ['.json'], make: plainFile }],
  [TextAsset, { extensions: TEXTS, make: plainFile }],
  [BinaryAsset, { extensions: ['.bin'], make: plainFile }],
  [PrefabAsset, { extensions: ['.prefab'], make: prefab }],
  [MaterialAsset, { extensions: ['.material'], make: material }],
]);
