import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { starRow } from '../../../../component/starRow';
import { caption, cover, fill, group, model, picture, row } from '../../../../kit';

const hero: NodeSpec = { name: 'heroDynamicModel', parts: [use(HeroDynamicModel)] };
const badge: NodeSpec = { name: 'heroQualityItem', parts: [use(HeroColorItem)] };

export default cover('greetingView', [
  picture('background', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 225 }),
  picture('rays', 'kit/rays', { center: [0, 400], size: [2300, 2300], opacity: 90 }),
  group('lightPlace', { center: [0, 400], scale: 1.6 }, [model('light')]),
  group('title', { center: [0, 450] }, [model('banner')]),
  picture('platform', 'kit/platform', { center: [0, -130], size: [460, 116] }),
  group('figure', { center: [0, -110], scale: 0.75 }, [hero]),
  picture('picture', '', { center: [0, 30], size: [260, 260], active: false }),
  row('nameRow', { center: [0, -250], size: [680, 60], gap: 12 }, [
    badge,
    caption('heroName', '', { fontSize: 44, outline: 4 }),
  ]),
  group('starPlace', { center: [0, -320] }, [starRow('heroStarBig')]),
  caption('lb_close', '点击空白区域关闭', {
    center: [0, undefined],
    bottom: 90,
    size: [600, 34],
    color: '#d5dbe6',
  }),
]);
