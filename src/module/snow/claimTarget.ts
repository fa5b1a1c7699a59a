import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { SnowDeed } from '#rules/activities/snowField';

/** Claims the reward for a field's target snowman. `onEnd` is called after a failure, too. */
export const claimTarget = (act: ScreenAct, onEnd: () => void): void =>
  act.operate({ id: SnowDeed.Claim, num: 0, info: '' }, onEnd);
