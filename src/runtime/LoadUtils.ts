/** Paths put together from parts that may or may not end in a separator. */
export class LoadUtils {
  /** Leaves single separators; those after the scheme of an address stay. */
  static urlPathFilter(path: string): string {
    const scheme = /^[a-z][a-z\d+.-]*:\/\//i.exec(path)?.[0] ?? '';
    return scheme + path.slice(scheme.length).replace(/\/{2,}/g, '/');
  }

  /** The same, with one separator at the end. */
  static folderPathFilter(path: string): string {
    return LoadUtils.urlPathFilter(`${path}/`);
  }
}
