import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { caption, card, INNER, picture, rows, skin } from '../kit';
import { attrRow } from './attrRow';

const figure: NodeSpec = { name: 'heroDynamicModel', y: -96, scale: 0.5, parts: [use(HeroDynamicModel)] };

/** Somebody in the looks that are chosen in a wardrobe, their rank, and below what they give to whoever wears them. */
export function lookStage(top = 72, model = figure): NodeSpec[] {
  const tag = { x: 70 - INNER / 2, y: 168, size: [104, 40] } as const;
  return [
    skin('lookStage', 'stage', {
      size: [INNER, 408],
      top,
      center: [0, undefined],
      children: [
        picture('stageLight', 'kit/glow', { size: [420, 420], y: 10, opacity: 150 }),
        picture('platform', 'kit/platform', { y: -106 }),
        model,
        skin('qualityBg', 'tag_4', tag),
        caption('qualityName', '', { ...tag, size: [92, 36], fontSize: 24 }),
      ],
    }),
    card('attrBg', { size: [INNER, 122], top: top + 424, center: [0, undefined] }, [
      rows('attrList', {
        cell: attrRow('attr', 262),
        size: [INNER - 40, 98],
        grid: true,
        gap: [44, 6],
      }),
    ]),
  ];
}
