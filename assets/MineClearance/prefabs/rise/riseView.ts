import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { costButton, group, look, panel, picture, text } from '../../../component';

export default panel('riseView', { title: '复 活', size: [600, 540] }, [
  group('figure', { y: 84 }, [
    picture('figureLight', 'kit/glow_gold', { size: [360, 360], y: 10, opacity: 170 }),
    picture('figureShadow', 'kit/shadow', { size: [180, 46], y: -84 }),
    { name: 'fallen', y: -80, scale: 0.42, parts: [use(HeroDynamicModel)] },
  ]),
  text('promise', '马上站起来，带着全部生命', { size: [520, 38], y: -66, fontSize: 28 }),
  text('comfort', '到下一层时，大家都会自己站起来', {
    size: [520, 32],
    y: -104,
    fontSize: 22,
    color: look.quiet,
  }),
  costButton('btn_rise', '复活', {
    kind: 'gold',
    size: [320, 104],
    bottom: 24,
    center: [0, undefined],
    fontSize: 32,
  }),
]);
