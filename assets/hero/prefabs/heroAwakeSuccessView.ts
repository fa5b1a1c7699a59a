import { picture, skillIcon, text } from '../../component';
import { grownScene } from '../grownScene';
import { skillAwakeIcon } from '../skillAwakeIcon';

const size = [100, 100] as const;

/** An awakening: the skill as it was, and what it has become. */
export default grownScene('heroAwakeSuccessView', [
  text('skillWords', '觉醒新技能', { size: [220, 44], x: -146, fontSize: 30 }),
  skillIcon('skillItem', { x: 34, size, blockTouch: true }),
  picture('skillArrow', 'kit/arrow_next', { x: 118 }),
  skillAwakeIcon('heroSkillAwakeItem', { x: 204, size, blockTouch: true }),
]);
