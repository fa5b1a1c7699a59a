import { button, fullPanel, offerRow, text, wideList } from '../../../component';

export default fullPanel('handBookScoreRewardView', '积分奖励', [
  text('myScoreTxt', '', { top: 72, center: [0, undefined], size: [560, 44], fontSize: 28 }),
  wideList('scoreList', { cell: offerRow('score'), top: 132, bottom: 136 }),
  button('ConfirmBtn', '确 定', { bottom: 32, center: [0, undefined], size: [280, 88] }),
]);
