import {
  button,
  costButton,
  group,
  INNER,
  look,
  picture,
  rows,
  smallEntrance,
  text,
} from '../../../component';
import { attrCard } from '../../attrCard';
import { skillAwakeIcon } from '../../skillAwakeIcon';

const HEIGHT = 492;
/** Place of the wardrobe's entrance, on the stage above the page. */
const stageCorner = { x: INNER / 2 - 54, y: HEIGHT / 2 + 466 };

export default group('heroUpLevelSubView', { size: [INNER, HEIGHT] }, [
  attrCard('heroAttrs', { top: 0 }, [
    picture('professionIcon', '', { size: [44, 44], x: -262, y: 54 }),
    text('heroName', '', { size: [150, 40], x: -232, y: 54, align: 'left', fontSize: 26 }),
    text('heroLevel', '', { size: [170, 48], y: 54, fontSize: 36 }),
    button('heroAllAttrBtn', '全部属性', { small: true, size: [146, 58], x: 215, y: 54, fontSize: 22 }),
  ]),
  rows('heroSkills', {
    cell: skillAwakeIcon('heroSkill', { noted: true }),
    horizontal: true,
    gap: 12,
    justify: 'center',
    size: [INNER, 164],
    top: 208,
  }),
  costButton('upLevelBtn', '升级', {
    things: 2,
    kind: 'gold',
    size: [400, 100],
    bottom: 0,
    fontSize: 34,
    center: [0, undefined],
  }),
  text('maxLevelTips', '英雄已满级', {
    size: [500, 50],
    center: [0, undefined],
    bottom: 24,
    fontSize: 30,
    color: look.quiet,
    active: false,
  }),
  smallEntrance('skinBtn', '衣柜', 'icon/kimono', { ...stageCorner, active: false }),
]);
