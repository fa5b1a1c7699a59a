import { AgentConfig } from '#core/agent/AgentConfig';
import type { Asset } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { BinaryAsset } from '#engine/assets/BinaryAsset';
import { AssetUtils } from '#extension/resources/AssetUtils';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { LogMgr } from '#runtime/LogMgr';

const RETRIES = 3;
/** No table file is longer than this once it is unpacked. */
const LONGEST_FILE = 256 << 20;

/** One of the three compressed files of data tables: how it is found, loaded and unpacked. */
export class DataFile {
  private asset: Asset | undefined;

  constructor(
    /** Its name among the remote files, before the version. */
    private readonly remoteName: () => string,
    /** Its path inside the package. */
    private readonly packagePath: () => string,
  ) {}

  /** Loads the bytes, with three more tries at once; nothing when all fail. Before each try `onTry` is called. */
  load(done: (bytes: Uint8Array | undefined) => void, onTry?: () => void, left = RETRIES): void {
    onTry?.();
    const onLoaded = (error: unknown, asset?: unknown) => {
      const bytes = error ? undefined : AssetUtils.getBytes(asset as BinaryAsset);
      if (!bytes) {
        if (left > 0) this.load(done, onTry, left - 1);
        else done(undefined);
        return;
      }
      this.release();
      this.asset = asset as Asset;
      ResourceManager.sInstance.cacheAsset(this.asset);
      done(bytes);
    };
    this.fetch(onLoaded);
  }

  /** Also to be called early: then `load` finds what is there, or on its way. */
  fetch(onLoaded: (error: unknown, asset?: unknown) => void = () => {}): void {
    const { configVer } = AgentConfig.Ins;
    if (configVer) {
      const url = `${assets.remoteRoot}/config/${this.remoteName()}.${configVer}.bin`;
      ResourceManager.sInstance.loadRemote(url, { ext: '.bin' }, onLoaded);
    } else ResourceManager.sInstance.load(this.packagePath(), BinaryAsset, onLoaded);
  }

  /** Unpacks the bytes and hands them to a parser, then lets go of the file. Answers whether it was whole. */
  read(bytes: Uint8Array, parse: (reader: BinaryReader) => boolean): boolean {
    const { asset } = this;
    let isWhole = false;
    try {
      const reader = new BinaryReader();
      reader.init(QuickLZ.decompress(bytes, LONGEST_FILE));
      isWhole = parse(reader);
    } catch (error) {
      LogMgr.logError(`The table file "${this.packagePath()}" is damaged`, error);
    }
    this.release();
    // The next try must not find the damaged one still there.
    if (asset && !isWhole) ResourceManager.sInstance.releaseDynamicAsset(asset);
    return isWhole;
  }

  private release(): void {
    if (this.asset) ResourceManager.sInstance.uncacheAsset(this.asset);
    this.asset = undefined;
  }
}
