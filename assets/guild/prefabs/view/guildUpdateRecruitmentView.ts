import { button, fullPanel } from '../../../component';
import { BELOW_BOOKS, flagBooks } from '../../flagBooks';
import { approvalChoice } from '../../leaves';

const BOOKS_TOP = 70;

export default fullPanel('guildUpdateRecruitmentView', '管理设置', [
  ...flagBooks(BOOKS_TOP),
  approvalChoice('approval', BOOKS_TOP + BELOW_BOOKS),
  button('confirmBtn', '修 改', { kind: 'gold', bottom: 36, center: [0, undefined], size: [400, 88] }),
]);
