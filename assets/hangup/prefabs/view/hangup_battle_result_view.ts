import { spoils } from '../../../battle/spoils';
import { verdict } from '../../../battle/verdict';
import { caption, cover, group } from '../../../component';

/** The field stands so far below the middle of the screen, and the result with it. */
const LOWER = 115;

export default cover('hangup_battle_result_view', [
  group('stage', { left: 0, right: 0, center: [undefined, -LOWER], size: [720, 0] }, [
    verdict(),
    spoils('通关BOSS关卡获得如下奖励'),
  ]),
  caption('lb_cd', '', { bottom: 46, center: [0, undefined], size: [600, 34], color: '#d5dbe6' }),
]);
