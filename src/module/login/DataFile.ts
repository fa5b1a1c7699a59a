import { AgentConfig } from '#core/agent/AgentConfig';
import type { Asset } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { BinaryAsset } from '#engine/assets/BinaryAsset';
import { AssetUtils } from '#extension/resources/AssetUtils';
import { ResourceManager } from '#extension/resources/ResourceManager';

const RETRIES = 3;

/** One of the three compressed files of data tables: how it is found and loaded. */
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
    const { configVer } = AgentConfig.Ins;
    if (configVer) {
      const url = `${assets.remoteRoot}/config/${this.remoteName()}.${configVer}.bin`;
      ResourceManager.sInstance.loadRemote(url, { ext: '.bin' }, onLoaded);
    } else ResourceManager.sInstance.load(this.packagePath(), BinaryAsset, onLoaded);
  }

  /** Lets go of the file once its tables are read. */
  release(): void {
    if (this.asset) ResourceManager.sInstance.uncacheAsset(this.asset);
    this.asset = undefined;
  }
}
