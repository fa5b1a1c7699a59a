import { skillIcon, text } from '../../component';
import { grownScene } from '../grownScene';

/** Celebrates a hero's new star or section. */
export default grownScene('heroUpSectionSuccessView', [
  text('skillWords', '解锁新技能', { size: [340, 44], x: -80, fontSize: 30 }),
  skillIcon('skillItem', { x: 190, y: -6, size: [76, 76], blockTouch: true }),
]);
