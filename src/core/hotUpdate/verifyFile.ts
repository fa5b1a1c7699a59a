import { md5 } from '#runtime/Digest';
import { LogMgr } from '#runtime/LogMgr';
import type { FileService, ManifestFile } from './NativeServices';

/**
 * Whether a downloaded file is the one that the manifest promises. It may hold code, so whatever cannot be
 * checked is refused, and so is a file that would lie outside the storage folder.
 */
export function verifyFile(files: FileService, path: string, file: ManifestFile): boolean {
  LogMgr.log('对比文件路径：', path);
  LogMgr.log('asset.path路径：', file.path);
  LogMgr.log('--------------------------------');
  if (!staysInside(file.path)) {
    LogMgr.logError('A file of the update would leave the storage folder', file.path);
    return false;
  }
  const bytes = files.getDataFromFile(path);
  if (!bytes) {
    LogMgr.logError('getDataFromFile 读取文件失败');
    return false;
  }
  const digest = md5(bytes);
  if (digest !== file.md5) LogMgr.logError('md5对比失败：', digest, '，正确md5：', file.md5);
  return digest === file.md5;
}

/** Whether a path leads down from its folder, on any device. */
function staysInside(path: string): boolean {
  const isAbsolute = /^([\\/]|[a-z]:)/i.test(path);
  return !isAbsolute && !path.split(/[\\/]/).includes('..');
}
