import {
  caption,
  cover,
  fill,
  group,
  model,
  picture,
  progressBar,
  richText,
  skin,
  text,
} from '../../../../kit';

const advice =
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。 适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。';

export default cover('loadingView', [
  group('backdrop', fill(), [
    skin('sky', 'veil', { ...fill(), color: '#5fc0f1' }),
    picture('trees', 'scene/login', { bottom: 0, center: [0, undefined] }),
    model('move', 'login/ui/loading/spine/jiazai_01/jiazai_01', {
      bottom: 446,
      center: [0, undefined],
      scale: 0.34,
      animation: 'paobu',
    }),
  ]),
  progressBar('barFrame', { bottom: 250, center: [0, undefined], size: [560, 34], kind: 'gold' }),
  caption('percentText', '', { bottom: 250, center: [0, undefined], size: [200, 34], fontSize: 22 }),
  richText('tipText', '', { bottom: 196, center: [0, undefined], fontSize: 24, maxWidth: 660 }),
  text('adviceTitle', '健康游戏公告', { bottom: 116, center: [0, undefined], size: [640, 28], fontSize: 20 }),
  text('advice', advice, { bottom: 58, center: [0, undefined], size: [640, 52], fontSize: 18 }),
]);
