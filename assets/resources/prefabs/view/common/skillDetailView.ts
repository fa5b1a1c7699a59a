import { skillBubble, skillCard, skillHeading, unlockNote } from '../../../../component/skillBubble';
import { skillIcon } from '../../../../component/skillIcon';
import { button, group } from '../../../../kit';

export default skillBubble('skillDetailView', skillIcon('skillItem', { blockTouch: true, named: false }), [
  skillCard('descInfo', skillHeading('skill_tittle', '【基础技能】'), 'skillDesc'),
  unlockNote,
  group('operateBtnGp', { size: [260, 84], active: false }, [
    button('operateBtn', '激 活', { kind: 'gold', size: [260, 84] }),
  ]),
]);
