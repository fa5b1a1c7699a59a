/** Puts a path together; each part may or may not end in a separator. */
export function joinPath(...parts: string[]): string {
  return parts.map((part) => part.replace(/\/$/, '')).join('/');
}

/** The extension of the last segment with its dot, or the empty text. */
export function extensionOf(path: string): string {
  const dot = path.lastIndexOf('.');
  return dot > path.lastIndexOf('/') ? path.slice(dot) : '';
}

export function withoutExtension(path: string): string {
  return path.slice(0, path.length - extensionOf(path).length);
}

/** The last segment of a path. */
export function nameOf(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1);
}

/** The folder of a path with its closing separator, or the empty text. */
export function folderOf(path: string): string {
  return path.slice(0, path.lastIndexOf('/') + 1);
}
