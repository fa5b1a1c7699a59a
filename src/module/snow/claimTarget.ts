import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { SnowDeed } from '#rules/activities/snowField';

/** Lets the wanted snowman become his reward. Whoever asked leaves the stage to the page, also when it was refused. */
export const claimTarget = (act: ScreenAct, leave: () => void): void =>
  act.operate({ id: SnowDeed.Claim, num: 0, info: '' }, leave);
