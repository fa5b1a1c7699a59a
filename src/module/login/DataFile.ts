import { AgentConfig } from '#core/agent/AgentConfig';
import type { Asset } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { BinaryAsset } from '#engine/assets/BinaryAsset';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { AssetUtils } from '#extension/resources/AssetUtils';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { LogMgr } from '#runtime/LogMgr';

const RETRIES = 3;
/** Maximum size of an unpacked table file, in bytes. */
const MAX_UNPACKED_SIZE = 256 << 20;

/** Loads and unpacks one of the three compressed files of data tables. */
export class DataFile {
  private readonly file = new AssetSlot<Asset>();

  constructor(
    /** Name of the file on the resource server, without its version. */
    private readonly remoteName: () => string,
    /** Path of the file inside the package. */
    private readonly packagePath: () => string,
  ) {}

  /** Loads the bytes, with three retries; passes undefined if all fail. Calls `onTry` before each try. */
  load(done: (bytes: Uint8Array | undefined) => void, onTry?: () => void, retries = RETRIES): void {
    onTry?.();
    const onLoaded = (error: unknown, asset?: unknown) => {
      const bytes = error ? undefined : AssetUtils.getBytes(asset as BinaryAsset);
      if (!bytes) {
        if (retries > 0) this.load(done, onTry, retries - 1);
        else done(undefined);
        return;
      }
      this.file.hold(asset as Asset);
      done(bytes);
    };
    this.fetch(onLoaded);
  }

  /** Starts the download. Called early as a prefetch, so that a later `load` finds the file or joins its download. */
  fetch(onLoaded: (error: unknown, asset?: unknown) => void = () => {}): void {
    const { configVer } = AgentConfig.Ins;
    if (configVer) {
      const url = `${assets.remoteRoot}/config/${this.remoteName()}.${configVer}.bin`;
      ResourceManager.sInstance.loadRemote(url, { ext: '.bin' }, onLoaded);
    } else ResourceManager.sInstance.load(this.packagePath(), BinaryAsset, onLoaded);
  }

  /** Unpacks and parses the bytes, then releases the file. Returns whether it was intact. */
  read(bytes: Uint8Array, parse: (reader: BinaryReader) => boolean): boolean {
    const { asset } = this.file;
    let isIntact = false;
    try {
      const reader = new BinaryReader();
      reader.init(QuickLZ.decompress(bytes, MAX_UNPACKED_SIZE));
      isIntact = parse(reader);
    } catch (error) {
      LogMgr.logError(`The table file "${this.packagePath()}" is damaged`, error);
    }
    this.file.clear();
    // Drops the damaged file from the cache, so that the next try downloads it again.
    if (asset && !isIntact) ResourceManager.sInstance.releaseDynamicAsset(asset);
    return isIntact;
  }
}
