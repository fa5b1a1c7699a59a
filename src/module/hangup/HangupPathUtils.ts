/** Paths of the adventure's assets. */
export class HangupPathUtils {
  static readonly bundleName = 'hangup';

  static getPath(path: string): string {
    return `${HangupPathUtils.bundleName}/${path}`;
  }

  static getUIPath(name: string): string {
    return HangupPathUtils.getPath(`ui/${name}`);
  }

  static getSpinePath(name: string): string {
    return HangupPathUtils.getPath(`spine/${name}/${name}`);
  }
}
