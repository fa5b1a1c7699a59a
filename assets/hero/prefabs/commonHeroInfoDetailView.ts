import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { starRow } from '../../component/starRow';
import { tabItem } from '../../component/tabItem';
import { button, caption, group, look, panel, picture, row, skin, tabs, text } from '../../kit';

const WIDTH = 668;
const INNER = WIDTH - 60;

const badge: NodeSpec = { name: 'heroQualityItem', parts: [use(HeroColorItem)] };
const figure: NodeSpec = {
  name: 'heroDynamicModel',
  y: -136,
  scale: 0.55,
  parts: [use(HeroDynamicModel)],
};

export default panel('commonHeroInfoDetailView', { title: '培 养', size: [WIDTH, 1070] }, [
  skin('stage', 'stage', {
    top: 74,
    left: 30,
    right: 30,
    size: [INNER, 390],
    children: [
      picture('platform', 'kit/platform', { y: -140, size: [300, 76] }),
      figure,
      row('nameRow', { top: 16, left: 20, size: [420, 48], gap: 10, justify: 'start' }, [
        badge,
        text('heroName', '', { fontSize: 32 }),
      ]),
      group('starPlace', { top: 88, left: 20 }, [starRow('heroStarBig', { scale: 0.85, anchor: [0, 0.5] })]),
      skin('fightPill', 'pill', {
        bottom: 12,
        center: [0, undefined],
        size: [200, 44],
        children: [
          picture('fightIcon', 'icon/flexed-biceps', { size: [34, 34], x: -66 }),
          caption('heroFight', '', { size: [130, 34], x: 18, color: look.gold, fontSize: 26 }),
        ],
      }),
      skin('onFormationGroup', 'tag_2', {
        top: 18,
        right: 18,
        size: [104, 42],
        children: [
          text('onFormation', '已上阵', { size: [90, 32], fontSize: 22, color: '#ffffff', shadow: true }),
        ],
      }),
      button('skillBtn', '天赋', { small: true, kind: 'purple', bottom: 16, right: 16, size: [116, 60] }),
    ],
  }),
  tabs('tabbar', { top: 484, center: [0, undefined], size: [INNER, 72] }, tabItem({ size: [190, 70] })),
  group('subViewContent', {
    top: 574,
    bottom: 26,
    left: 30,
    right: 30,
    parts: [use(ViewStackComponent)],
  }),
]);
