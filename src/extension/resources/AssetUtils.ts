import type { BinaryAsset } from '#engine/assets/BinaryAsset';

export class AssetUtils {
  /** The raw bytes of a binary asset; nothing for no asset or no content. */
  static getBytes(asset: Pick<BinaryAsset, 'content'> | null | undefined): Uint8Array | null {
    return asset?.content ? new Uint8Array(asset.content) : null;
  }
}
