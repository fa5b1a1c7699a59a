import { LogMgr } from '#runtime/LogMgr';
import type { FileService } from './NativeServices';

/** What the client itself reads and writes of a manifest. */
export interface ManifestText {
  version: string;
  /** Address of the folder that holds the channel's files; ends in "/". */
  packageUrl: string;
  remoteManifestUrl?: string;
  remoteVersionUrl?: string;
}

/** A manifest of the device. A missing one gives nothing, and so does one that was only written in part. */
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

/** Points a manifest at a version of its channel. Manifests vouch for all other files, so they travel safely. */
export function aimAt(manifest: ManifestText, version: string): boolean {
  const { packageUrl } = manifest;
  if (!/^https:\/\//i.test(packageUrl)) return false;
  manifest.remoteManifestUrl = `${packageUrl}project_${version}.manifest`;
  manifest.remoteVersionUrl = `${packageUrl}version_${version}.manifest`;
  return true;
}
