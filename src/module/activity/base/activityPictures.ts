import { readJson } from '#runtime/readJson';
import { ActivityConfig } from '../ActivityConfig';

const TITLES = 'ext_ui/activity/title/';
const ICONS = 'ext_ui/activity/entranceIcon/';

/**
 * The picture behind an activity's title, or behind that of a tab that has its own; without a code the folder alone.
 * Nothing: the tables don't know it.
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

/** The drawings that come with the game have no words and no guests; real pictures bring their own. */
export const isBare = (title: string): boolean => /\/kit\/title_/.test(title);

export function entrancePicture(code: number): string {
  const image = ActivityConfig.Ins.getActivityImg(code);
  return image ? ICONS + (readJson(image.img_icon)[0] ?? '') : '';
}

/** What it is called, before it is translated. Nothing: the tables don't know it. */
export function titleOf(code: number): string | undefined {
  const image = ActivityConfig.Ins.getActivityImg(code);
  return image && (readJson(image.des_title)[0] ?? '');
}
