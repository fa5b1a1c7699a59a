import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { caption, card, INNER, look, picture, rows, skin, text } from '../kit';
import { attrRow } from './attrRow';

const figure: NodeSpec = { name: 'heroDynamicModel', y: -96, scale: 0.5, parts: [use(HeroDynamicModel)] };

const HEADING_HEIGHT = 28;

/**
 * The figure of a wardrobe in its chosen looks, their quality, and below it the attributes that they give, with an
 * optional heading.
 */
export function lookStage({ heading = '' } = {}): NodeSpec[] {
  const top = 72;
  const tag = { x: 70 - INNER / 2, y: 168, size: [104, 40] } as const;
  return [
    skin('lookStage', 'stage', {
      size: [INNER, 408],
      top,
      center: [0, undefined],
      children: [
        picture('stageLight', 'kit/glow', { size: [420, 420], y: 10, opacity: 150 }),
        picture('platform', 'kit/platform', { y: -106 }),
        figure,
        skin('qualityBg', 'tag_4', tag),
        caption('qualityName', '', { ...tag, size: [92, 36], fontSize: 24 }),
      ],
    }),
    card(
      'attrBg',
      { size: [INNER, heading ? 122 + HEADING_HEIGHT : 122], top: top + 424, center: [0, undefined] },
      [
        heading !== '' &&
          text('attrHeading', heading, {
            size: [INNER - 40, HEADING_HEIGHT],
            top: 10,
            fontSize: 22,
            color: look.quiet,
          }),
        rows('attrList', {
          cell: attrRow('attr', 262),
          size: [INNER - 40, 98],
          y: heading ? -HEADING_HEIGHT / 2 : 0,
          grid: true,
          gap: [44, 6],
        }),
      ],
    ),
  ];
}
