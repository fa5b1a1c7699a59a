/** A file that an update brings. */
export interface ManifestFile {
  /** Its place, from the storage folder on. */
  readonly path: string;
  /** Digest of the file as it travels: of the packed one when it comes packed. */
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
  /** 0 to 1; not a number before the total is known. */
  getPercent(): number;
  getAssetId(): string;
}

/** The service's state before it has a manifest. */
export const UNINITED = 'UNINITED';

/** Compares the manifest here with the remote one, and downloads the files that differ. */
export interface HotUpdateService {
  /**
   * Asked about each file that has arrived, before it is unpacked or takes its place in the storage folder.
   * False throws it away, and it counts as failed.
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
  /** Nothing when the file cannot be read. */
  getDataFromFile(path: string): Uint8Array | undefined;
  isDirectoryExist(path: string): boolean;
  createDirectory(path: string): boolean;
  writeStringToFile(text: string, path: string): boolean;
  getSearchPaths(): string[];
  setSearchPaths(paths: string[]): void;
}

/** What the native app's shell puts on its page beside the bridge for scripts. */
export interface NativeServices {
  readonly files: FileService;
  /** A comparison below 0 asks for the update. */
  createHotUpdate(
    manifestUrl: string,
    storagePath: string,
    compareVersions: (current: string, remote: string) => number,
  ): HotUpdateService;
  createManifest(text: string, storagePath: string): UpdateManifest;
}

/** Nothing on other hosts. */
export function nativeServices(): NativeServices | undefined {
  return (globalThis as { nativeServices?: NativeServices }).nativeServices;
}
