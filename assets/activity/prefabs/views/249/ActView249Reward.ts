import { button, caption, group, itemCell, look, picture, rays } from '../../../../component';

export default group('ActView249Reward', { size: [720, 1000] }, [
  rays('rays', { size: [1700, 1700], y: 120, opacity: 110 }),
  picture('reachedGlow', 'kit/glow_gold', { size: [640, 640], y: 120 }),
  caption('reachedWords', '', { size: [680, 80], y: 390, fontSize: 54, outline: 5, color: look.gold }),
  picture('reachedMan', '', { size: [420, 420], y: 120 }),
  caption('reachedRewardWords', '目标奖励', { size: [300, 44], y: -120, fontSize: 32, outline: 3 }),
  itemCell('reachedReward', { side: 140, y: -222, named: 'light', tappable: true }),
  button('btn_get', '领 取', { kind: 'gold', size: [400, 104], y: -410, fontSize: 40 }),
]);
