import {
  type FileService,
  type HotUpdateService,
  type ManifestFile,
  type NativeServices,
  UNINITED,
  type UpdateEvent,
  type UpdateEventCode,
  type UpdateManifest,
} from '#core/hotUpdate/NativeServices';

interface FakeManifest extends UpdateManifest {
  readonly text: string;
}

/** A fake native shell, whose update events the test sends. */
export class FakeShell implements NativeServices {
  readonly disk = new Map<string, string>();
  searchPaths = ['package/'];
  /** Calls that the services received. */
  readonly calls: string[] = [];
  manifest: FakeManifest | undefined;
  verify: (path: string, file: ManifestFile) => boolean = () => true;
  private handler: ((event: UpdateEvent) => void) | undefined;

  readonly files: FileService = {
    getWritablePath: () => 'data/',
    isFileExist: (path) => this.disk.has(path),
    getStringFromFile: (path) => this.disk.get(path) ?? '',
    getDataFromFile: (path) => {
      const text = this.disk.get(path);
      return text === undefined ? undefined : new TextEncoder().encode(text);
    },
    isDirectoryExist: () => false,
    createDirectory: (path) => this.calls.push(`folder ${path}`) > 0,
    writeStringToFile: (text, path) => this.disk.set(path, text).has(path),
    getSearchPaths: () => this.searchPaths,
    setSearchPaths: (paths) => {
      this.searchPaths = paths;
    },
  };

  createManifest(text: string, storagePath: string): FakeManifest {
    return { text, getManifestFileUrl: () => 'url', getSearchPaths: () => [`${storagePath}/`] };
  }

  createHotUpdate(): HotUpdateService {
    return {
      setVerifyCallback: (verify) => {
        this.verify = verify;
      },
      getState: () => (this.manifest ? 'READY' : UNINITED),
      loadLocalManifest: (manifest) => {
        this.manifest = manifest as FakeManifest;
      },
      getLocalManifest: () => this.manifest as FakeManifest,
      setEventCallback: (handler) => {
        this.handler = handler;
      },
      update: () => void this.calls.push('update'),
      downloadFailedAssets: () => void this.calls.push('failed files'),
    };
  }

  /** Sends an event of the update service. */
  send(code: UpdateEventCode, downloaded = 0, total = 0): void {
    this.handler?.({
      getEventCode: () => code,
      getMessage: () => '',
      getAssetId: () => '',
      getDownloadedBytes: () => downloaded,
      getTotalBytes: () => total,
      getPercent: () => downloaded / total,
    });
  }
}
