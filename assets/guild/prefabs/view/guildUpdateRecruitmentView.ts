import { button, fullPanel } from '../../../component';
import { BELOW_BOOKS, flagBooks } from '../../flagBooks';
import { approvalChoice } from '../../leaves';

const TOP = 70;

export default fullPanel('guildUpdateRecruitmentView', '管理设置', [
  ...flagBooks(TOP),
  approvalChoice('approval', TOP + BELOW_BOOKS),
  button('confirmBtn', '修 改', { kind: 'gold', bottom: 36, center: [0, undefined], size: [400, 88] }),
]);
