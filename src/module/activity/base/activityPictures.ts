import { readJson } from '#runtime/readJson';
import { ActivityConfig } from '../ActivityConfig';

const TITLES = 'ext_ui/activity/title/';
const ICONS = 'ext_ui/activity/entranceIcon/';

/**
 * Returns the picture behind an activity's title. `tab`: index of the page's tab, which may have its own picture.
 * Without a code returns the folder alone, and undefined if the tables don't have the activity.
 */
export function titlePicture(): string;
export function titlePicture(code: number, tab?: number): string | undefined;
export function titlePicture(code?: number, tab = 0): string | undefined {
  if (code === undefined) return TITLES;
  const image = ActivityConfig.Ins.getActivityImg(code);
  if (!image) return undefined;
  const pictures = readJson(image.img_title);
  return TITLES + (pictures[tab] ?? pictures[0] ?? '');
}

/** Whether a title picture is one of the built-in drawings, which show neither a title nor a character. */
export const isBare = (title: string): boolean => /\/kit\/title_/.test(title);

export function entrancePicture(code: number): string {
  const image = ActivityConfig.Ins.getActivityImg(code);
  return image ? ICONS + (readJson(image.img_icon)[0] ?? '') : '';
}

/** Returns an activity's title, untranslated; undefined if the tables don't have it. */
export function titleOf(code: number): string | undefined {
  const image = ActivityConfig.Ins.getActivityImg(code);
  return image && (readJson(image.des_title)[0] ?? '');
}
