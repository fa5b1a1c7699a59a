import { caption, column, cover, fill, skin } from '../../../../kit';

const advice =
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。 适度游戏益脑，沉迷游戏伤身。合理安排游戏，享受健康生活。';

export default cover('splashScreenView', [
  skin('ground', 'veil', { ...fill(), color: '#000000' }),
  column('words', { center: [0, 0], size: [600, 260], gap: 30, justify: 'center' }, [
    caption('adviceTitle', '健康游戏忠告', {
      size: [600, 60],
      fontSize: 44,
      outline: false,
      color: '#ffffff',
    }),
    caption('advice', advice, { size: [560, 160], fontSize: 26, outline: false, color: '#ffffff' }),
  ]),
]);
