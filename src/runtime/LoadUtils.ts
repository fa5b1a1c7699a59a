/** Cleans up paths that were joined from parts with or without a separator at the end. */
export class LoadUtils {
  /** Replaces repeated separators by single ones, except after the scheme of an address. */
  static urlPathFilter(path: string): string {
    const scheme = /^[a-z][a-z\d+.-]*:\/\//i.exec(path)?.[0] ?? '';
    return scheme + path.slice(scheme.length).replace(/\/{2,}/g, '/');
  }

  /** Cleans a folder's path in the same way and ends it with one separator. */
  static folderPathFilter(path: string): string {
    return LoadUtils.urlPathFilter(`${path}/`);
  }
}
