import type { ScenePicture } from '#assets/standin/scenes';
import { storage } from '#engine/host/storage';
import { landOf } from '#rules/growth/chapters';

const LAST_STAGE = 'LastStage';

/** The picture of the land in which a stage lies. */
export const landPicture = (stage: number): ScenePicture => `scene/${landOf(stage)}`;

/** The land that this device has shown last. The login loads it ahead, before it knows the player's stage. */
export const lastLand = (): ScenePicture => landPicture(Number(storage.getItem(LAST_STAGE)) || 1);

export function rememberLand(stage: number): void {
  if (landPicture(stage) !== lastLand()) storage.setItem(LAST_STAGE, String(stage));
}
