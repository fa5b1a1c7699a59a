import type { ScenePicture } from '#assets/standin/scenes';
import { storage } from '#engine/host/storage';
import { landOf } from '#rules/growth/chapters';

const LAST_STAGE = 'LastStage';

/** Background picture of a stage. */
export const landPicture = (stage: number): ScenePicture => `scene/${landOf(stage)}`;

/** The background that this device has shown last. The login preloads it before the player's stage is known. */
export const lastLand = (): ScenePicture => landPicture(Number(storage.getItem(LAST_STAGE)) || 1);

export function rememberLand(stage: number): void {
  if (landPicture(stage) !== lastLand()) storage.setItem(LAST_STAGE, String(stage));
}
