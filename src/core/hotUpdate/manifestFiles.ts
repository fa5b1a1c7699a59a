import { LogMgr } from '#runtime/LogMgr';
import type { FileService } from './NativeServices';

/** The fields of a manifest that the client itself reads or writes. */
export interface ManifestText {
  version: string;
  /** Address of the folder that holds the channel's files; ends in "/". */
  packageUrl: string;
  remoteManifestUrl?: string;
  remoteVersionUrl?: string;
}

/** Reads a manifest from the device. Undefined if it is missing, or damaged because it was only partly written. */
export function readManifest(files: FileService, path: string): ManifestText | undefined {
  if (!files.isFileExist(path)) return undefined;
  try {
    const manifest = JSON.parse(files.getStringFromFile(path));
    if (typeof manifest?.packageUrl === 'string') return manifest;
  } catch (error) {
    LogMgr.logWarning('A damaged manifest counts as missing', path, error);
  }
  return undefined;
}

/** Points a manifest at a version of its channel. Fails without https, as manifests vouch for all other files. */
export function aimAt(manifest: ManifestText, version: string): boolean {
  const { packageUrl } = manifest;
  if (!/^https:\/\//i.test(packageUrl)) return false;
  manifest.remoteManifestUrl = `${packageUrl}project_${version}.manifest`;
  manifest.remoteVersionUrl = `${packageUrl}version_${version}.manifest`;
  return true;
}
