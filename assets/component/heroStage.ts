import { HeroStage } from '#component/hero/HeroStage';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameSprite } from '#extension/game/GameSprite';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { centred, INNER, iconButton, look, type Place, picture, row, skin, text } from '../kit';
import { starRow } from './starRow';

const FEET_Y = -96;

/**
 * A figure on its platform: name, stars and strength around it, `btn_left` and `btn_right` at the sides. Its
 * `HeroStage` takes a `HeroStageData`. `children` stand in the corners, such as `smallEntrance`.
 */
export function heroStage(place: Place = {}, children: NodeSpec['children'] = []): NodeSpec {
  const size = place.size ?? ([INNER, 408] as const);
  const left = 20 - size[0] / 2;
  const name = text('stageName', '', { size: [260, 44], fontSize: 32, align: 'left' });
  const quality: NodeSpec = {
    name: 'stageQuality',
    active: false,
    parts: [use(GameSprite), use(HeroColorItem)],
  };
  const tagWords = text('stageTagWords', '', {
    size: [88, 30],
    fontSize: 20,
    color: look.paper,
    shadow: true,
  });
  const power = text('stagePowerNum', '', { size: [128, 42], x: 18, fontSize: 30, color: look.gold });
  return skin('heroStage', 'stage', {
    ...centred(place),
    size,
    parts: [use(HeroStage)],
    children: [
      picture('stageLight', 'kit/glow', { size: [420, 420], y: 10, opacity: 150 }),
      picture('platform', 'kit/platform', { y: -106 }),
      { name: 'stageModel', y: FEET_Y, scale: 0.5, parts: [use(HeroDynamicModel)] },
      row('stageHead', { x: left, y: 162, anchor: [0, 0.5], size: [400, 44], justify: 'start' }, [
        quality,
        name,
      ]),
      starRow('stageStars', { x: left, y: 122, anchor: [0, 0.5], scale: 0.86, gap: -5 }),
      skin('stageTag', 'tag_2', {
        size: [104, 34],
        x: left + 52,
        y: 79,
        active: false,
        children: [tagWords],
      }),
      skin('stagePower', 'pill', {
        size: [188, 46],
        y: -168,
        active: false,
        children: [picture('powerIcon', 'icon/flexed-biceps', { size: [34, 34], x: -60 }), power],
      }),
      iconButton('btn_left', 'kit/arrow_left', { x: 44 - size[0] / 2, y: -10 }),
      iconButton('btn_right', 'kit/arrow_right', { x: size[0] / 2 - 44, y: -10 }),
      ...children,
    ],
  });
}
