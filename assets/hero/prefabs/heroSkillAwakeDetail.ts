import { starRow } from '../../component';
import { skillBubble, skillCard, skillHeading, starsHeading, unlockNote } from '../../component/skillBubble';
import { skillAwakeIcon } from '../skillAwakeIcon';

export default skillBubble(
  'heroSkillAwakeDetail',
  skillAwakeIcon('heroSkillAwakeItem', { blockTouch: true, named: false }),
  [
    skillCard('descInfo', skillHeading('skill_tittle', '【基础技能】'), 'skillDesc'),
    skillCard('descInfo_show', starsHeading(starRow('starsAfter')), 'skillDesc_show'),
    unlockNote,
  ],
);
