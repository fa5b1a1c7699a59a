import type { Asset } from '#engine/assets/Asset';
import { AudioClip } from '#engine/assets/AudioClip';
import { PixelFormat, TextureAsset } from '#engine/assets/TextureAsset';

const BYTES_PER_PIXEL = { [PixelFormat.RGBA8888]: 4, [PixelFormat.RGB888]: 3, [PixelFormat.Other]: 0 };
const BYTES_PER_SAMPLE = 4;

/** Estimated size of an asset in bytes. */
export function assetMemory(asset: Asset | null | undefined): number {
  if (asset instanceof TextureAsset) return asset.width * asset.height * BYTES_PER_PIXEL[asset.pixelFormat];
  if (asset instanceof AudioClip) return BYTES_PER_SAMPLE * asset.sampleCount * asset.channelCount;
  return 0;
}

/** Converts bytes to megabytes, rounded down to three decimals. */
export function inMegabytes(bytes: number): number {
  return Math.floor(bytes / 1048.576) / 1000;
}

/** Total size in bytes of all assets, and of those that pass a test. */
export function sumMemory(
  assets: Iterable<Asset>,
  test: (asset: Asset) => boolean,
): { all: number; some: number } {
  const sum = { all: 0, some: 0 };
  for (const asset of assets) {
    const size = assetMemory(asset);
    sum.all += size;
    if (test(asset)) sum.some += size;
  }
  return sum;
}
