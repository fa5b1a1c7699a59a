import { costButton, fullPanel, look, picture, smallEntrance, text } from '../../../component';
import { wardrobe } from '../../wardrobe';

export default fullPanel('summonerSkinSubView', '衣 柜', [
  ...wardrobe(),
  smallEntrance('attrNumNode', '总属性', 'icon/bar-chart', { top: 84, right: 44 }),
  picture('tips_1', 'kit/arrow_right', { right: 6, top: 746, scale: 0.8 }),
  text('attrNote', '所有激活的皮肤属性将累加', {
    center: [0, undefined],
    top: 922,
    size: [600, 34],
    fontSize: 22,
    color: look.quiet,
  }),
  costButton('operateBtn', '激活', { kind: 'gold', size: [400, 100], bottom: 32, center: [0, undefined] }),
]);
