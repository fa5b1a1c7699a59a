import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import {
  attrRow,
  caption,
  hugPanel,
  look,
  picture,
  row,
  rows,
  skin,
  starRow,
  text,
} from '../../../component';
import { skillAwakeIcon } from '../../../hero/skillAwakeIcon';

const INNER = 608;
const badge: NodeSpec = { name: 'heroQualityItem', parts: [use(HeroColorItem)] };
const figure: NodeSpec = { name: 'heroDynamicModel', y: -96, scale: 0.55, parts: [use(HeroDynamicModel)] };

const stage = skin('stage', 'stage', {
  size: [INNER, 400],
  children: [
    picture('stageLight', 'kit/glow', { size: [420, 420], y: 10, opacity: 150 }),
    picture('platform', 'kit/platform', { y: -106 }),
    figure,
    row('nameRow', { top: 18, left: 20, size: [440, 46], gap: 10, justify: 'start' }, [
      badge,
      text('heroName', '', { fontSize: 32 }),
    ]),
    starRow('heroStarBig', { x: 20 - INNER / 2, y: 112, anchor: [0, 0.5], scale: 0.86, gap: -5 }),
    row('professionRow', { top: 18, right: 20, size: [150, 46], gap: 8, justify: 'end' }, [
      picture('professionIcon', '', { size: [42, 42] }),
      text('heroProfessionTxt', '', { size: [84, 34], align: 'left' }),
    ]),
    skin('fightPill', 'pill', {
      bottom: 12,
      center: [0, undefined],
      size: [300, 46],
      children: [
        caption('heroLevel', '', { size: [100, 34], x: -86, fontSize: 24 }),
        picture('fightIcon', 'icon/flexed-biceps', { size: [34, 34], x: -8 }),
        caption('heroFight', '', { size: [120, 34], x: 76, color: look.gold, fontSize: 26 }),
      ],
    }),
  ],
});

export default hugPanel('handBookHeroDetailView', { width: 672, title: '英雄详情', top: 72 }, [
  stage,
  rows('heroAttrs', {
    cell: attrRow('attr', 286),
    size: [INNER, 0],
    hugs: true,
    grid: true,
    gap: [36, 6],
    justify: 'center',
  }),
  rows('heroSkills', {
    cell: skillAwakeIcon('skill'),
    size: [INNER, 156],
    horizontal: true,
    gap: 12,
    justify: 'center',
  }),
]);
