import { picture, skillIcon, text } from '../../component';
import { grownScene } from '../grownScene';
import { skillAwakeIcon } from '../skillAwakeIcon';

const place = { y: -6, size: [76, 76], blockTouch: true } as const;

/** An awakening: the skill as it was, and what it has become. */
export default grownScene('heroAwakeSuccessView', [
  text('skillWords', '觉醒新技能', { size: [220, 44], x: -146, fontSize: 30 }),
  skillIcon('skillItem', { ...place, x: 34 }),
  picture('skillArrow', 'kit/arrow_next', { x: 118, y: 18 }),
  skillAwakeIcon('heroSkillAwakeItem', { ...place, x: 204 }),
]);
