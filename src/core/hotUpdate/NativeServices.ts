/** A file of an update. */
export interface ManifestFile {
  /** Path relative to the storage folder. */
  readonly path: string;
  /** Digest of the file as it is downloaded, which may be compressed. */
  readonly md5: string;
  readonly compressed?: boolean;
}

/** A list of files with their version, in the form that the hot-update service works with. */
export interface UpdateManifest {
  getManifestFileUrl(): string;
  getSearchPaths(): string[];
}

export enum UpdateEventCode {
  ERROR_NO_LOCAL_MANIFEST = 'ERROR_NO_LOCAL_MANIFEST',
  ERROR_DOWNLOAD_MANIFEST = 'ERROR_DOWNLOAD_MANIFEST',
  ERROR_PARSE_MANIFEST = 'ERROR_PARSE_MANIFEST',
  ALREADY_UP_TO_DATE = 'ALREADY_UP_TO_DATE',
  UPDATE_PROGRESSION = 'UPDATE_PROGRESSION',
  UPDATE_FINISHED = 'UPDATE_FINISHED',
  /** Some files are missing; the service knows which. */
  UPDATE_FAILED = 'UPDATE_FAILED',
  ERROR_UPDATING = 'ERROR_UPDATING',
  ERROR_DECOMPRESS = 'ERROR_DECOMPRESS',
}

export interface UpdateEvent {
  getEventCode(): UpdateEventCode;
  getMessage(): string;
  getDownloadedBytes(): number;
  getTotalBytes(): number;
  /** 0 to 1, or NaN before the total size is known. */
  getPercent(): number;
  getAssetId(): string;
}

/** The service's state before it has a manifest. */
export const UNINITED = 'UNINITED';

/** Compares the local manifest with the remote one, and downloads the files that differ. */
export interface HotUpdateService {
  /**
   * `verify` is called for each downloaded file, before it is unpacked or moved into the storage folder. If it returns
   * false, the file is deleted and counts as failed.
   */
  setVerifyCallback(verify: (path: string, file: ManifestFile) => boolean): void;
  getState(): string;
  loadLocalManifest(manifest: UpdateManifest, storagePath: string): void;
  getLocalManifest(): UpdateManifest;
  setEventCallback(handler: ((event: UpdateEvent) => void) | undefined): void;
  update(): void;
  downloadFailedAssets(): void;
}

/** The device's files. */
export interface FileService {
  getWritablePath(): string;
  isFileExist(path: string): boolean;
  getStringFromFile(path: string): string;
  /** Undefined when the file can't be read. */
  getDataFromFile(path: string): Uint8Array | undefined;
  isDirectoryExist(path: string): boolean;
  createDirectory(path: string): boolean;
  writeStringToFile(text: string, path: string): boolean;
  getSearchPaths(): string[];
  setSearchPaths(paths: string[]): void;
}

/** Services that the native app's shell puts on its page, besides the bridge for scripts. */
export interface NativeServices {
  readonly files: FileService;
  /** The update runs if `compareVersions` returns less than 0. */
  createHotUpdate(
    manifestUrl: string,
    storagePath: string,
    compareVersions: (current: string, remote: string) => number,
  ): HotUpdateService;
  createManifest(text: string, storagePath: string): UpdateManifest;
}

/** The services of the native app; undefined on other hosts. */
export function nativeServices(): NativeServices | undefined {
  return (globalThis as { nativeServices?: NativeServices }).nativeServices;
}
