import type { Asset } from './Asset';
import { AudioClip } from './AudioClip';
import { BinaryAsset } from './BinaryAsset';
import { textOf } from './Downloader';
import { JsonAsset } from './JsonAsset';
import { TextAsset } from './TextAsset';
import { TextureAsset } from './TextureAsset';
import type { Workshop } from './Workshop';

/** Extensions of the files that hold each kind of content, the usual one first. */
export const PICTURES: readonly string[] = ['.png', '.webp', '.jpg', '.jpeg'];
export const SOUNDS: readonly string[] = ['.mp3', '.m4a', '.ogg', '.wav'];
export const TEXTS: readonly string[] = ['.txt', '.atlas', '.xml', '.csv'];

/** Makes an asset from the raw content of a file, as its extension says. Unknown ones stay bytes. */
export async function fromContent(
  workshop: Workshop,
  extension: string,
  content: ArrayBuffer,
): Promise<Asset> {
  const kind = extension.toLowerCase();
  if (PICTURES.includes(kind)) return new TextureAsset(await (await workshop.getDecoders()).picture(content));
  if (SOUNDS.includes(kind)) return new AudioClip(await (await workshop.getDecoders()).sound(content));
  if (kind === '.json') return new JsonAsset(JSON.parse(textOf(content)));
  if (TEXTS.includes(kind)) return new TextAsset(textOf(content));
  return new BinaryAsset(content);
}
