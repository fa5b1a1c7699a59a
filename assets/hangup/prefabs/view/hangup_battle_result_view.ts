import { spoils } from '../../../battle/spoils';
import { verdict } from '../../../battle/verdict';
import { caption, cover, group } from '../../../component';

/** Distance from the screen's centre down to that of the battlefield, where the result stands. */
const RESULT_OFFSET = 115;

export default cover('hangup_battle_result_view', [
  group('stage', { left: 0, right: 0, center: [undefined, -RESULT_OFFSET], size: [720, 0] }, [
    verdict(),
    spoils('通关BOSS关卡获得如下奖励'),
  ]),
  caption('lb_cd', '', { bottom: 46, center: [0, undefined], size: [600, 34], color: '#d5dbe6' }),
]);
