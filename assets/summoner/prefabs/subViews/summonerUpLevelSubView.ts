import {
  attrRow,
  button,
  card,
  costButton,
  fill,
  group,
  heroStage,
  INNER,
  look,
  picture,
  richText,
  rows,
  smallEntrance,
  text,
} from '../../../component';
import { skillSet } from '../../skillSet';

const skills = group('skillSetGroup', { top: 590, center: [0, undefined], size: [INNER, 230] }, [
  text('skillSetTitle', '出战招式', {
    x: 12 - INNER / 2,
    y: 97,
    size: [200, 36],
    align: 'left',
  }),
  skillSet({ y: 5 }),
  text('skillSetHint', 'Ps:拖拽图标更改技能施法顺序', {
    y: -85,
    size: [560, 30],
    fontSize: 20,
    color: look.quiet,
  }),
  group('cantOperateTipsGroup', { active: false }, [
    richText('cantOperateTips', '', { y: -85, maxWidth: 580, fontSize: 22 }),
  ]),
]);

export default group('summonerUpLevelSubView', { ...fill(), size: [INNER, 920] }, [
  heroStage({ top: 0, center: [0, undefined] }, [
    smallEntrance('skinBtn', '衣柜', 'icon/kimono', { right: 12, top: 10 }),
    // Below the platform, as a long name takes the room above the figure.
    picture('titleImg', '', { y: -172, active: false }),
    smallEntrance('titleBtn', '称号', 'icon/rosette', { right: 12, bottom: 10 }),
  ]),
  card('attrCard', { top: 424, center: [0, undefined], size: [INNER, 150] }, [
    text('summonerLevel', '', { size: [200, 48], y: 40, fontSize: 36 }),
    text('damageNum', '', { size: [190, 36], x: 20 - INNER / 2, y: 40, align: 'left' }),
    button('skillSetBtn', '招式设置', { small: true, size: [146, 58], x: 215, y: 40, fontSize: 22 }),
    rows('normalAttrList', {
      cell: attrRow('attr', 262),
      grid: true,
      gap: [36, 0],
      justify: 'start',
      size: [560, 48],
      center: [0, undefined],
      bottom: 14,
    }),
  ]),
  skills,
  costButton('upLevelBtn', '升级', {
    things: 2,
    kind: 'gold',
    size: [400, 100],
    bottom: 0,
    fontSize: 34,
    center: [0, undefined],
  }),
  text('maxLevelTips', '已满级', {
    size: [500, 50],
    center: [0, undefined],
    bottom: 24,
    fontSize: 30,
    color: look.quiet,
    active: false,
  }),
]);
