import { skillIcon, starRow } from '../../component';
import { awakened, skillBubble, skillCard, skillHeading, starsHeading } from '../../component/skillBubble';

export default skillBubble('heroAwakeView', skillIcon('skillItem', { blockTouch: true, named: false }), [
  skillCard('descInfo', skillHeading('skill_tittle', '【基础技能】'), 'skillDesc'),
  starsHeading(starRow('starsAfter')),
  skillCard('descInfo_show', skillHeading('awake_tittle', '【觉醒技能】', awakened), 'skillDesc_show'),
]);
