import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import { HeroUpgradeAttrItem } from '#component/attr/HeroUpgradeAttrItem';
import { type NodeSpec, use } from '#engine/prefab/build';
import { INNER, look, picture, row, skin, text } from '../kit';

/**
 * One attribute: picture, name, value and what is added to it. Its `HeroAttrItemComponent` takes the record. `share` is
 * the name's part of the width.
 */
export function attrRow(name: string, width = 270, share = 0.36): NodeSpec {
  const half = width / 2;
  const icon = picture('attrIcon', '', { size: [30, 30], x: 16 - half });
  const words = text('attrName', '', {
    size: [width * share, 34],
    x: 40 - half,
    align: 'left',
    color: look.quiet,
  });
  // Value and addition are each as wide as their text.
  const value = text('attrValue', '', { fontSize: 26 });
  const added = text('attrAdded', '', { fontSize: 20, color: look.gain });
  const numbers = row(
    'attrNumbers',
    { size: [width * (1 - share) - 44, 36], x: half, anchor: [1, 0.5], gap: 6, justify: 'end' },
    [value, added],
  );
  const back = skin('attrBack', 'card_light', { size: [width + 16, 46], active: false });
  return {
    name,
    size: [width, 46],
    parts: [use(HeroAttrItemComponent)],
    children: [back, icon, words, numbers],
  };
}

/** An attribute before and after a step: old in ink, new in green. Its `HeroUpgradeAttrItem` takes the record. */
export function upgradeRow(name: string, width = INNER - 48): NodeSpec {
  const half = width / 2;
  const column = width * 0.26;
  const words = text('attrName', '', {
    size: [width * 0.36, 36],
    x: 16 - half,
    align: 'left',
    color: look.quiet,
  });
  const left = text('left', '', { size: [column, 36], x: half - 1.5 * column - 70, fontSize: 26 });
  const arrow = picture('arrow', 'kit/arrow_next', { size: [36, 28], x: half - column - 44 });
  const right = text('right', '', {
    size: [column, 36],
    x: half - column / 2 - 12,
    fontSize: 26,
    color: look.gain,
  });
  const back = skin('attrBack', 'card', { size: [width, 46], active: false });
  return {
    name,
    size: [width, 48],
    parts: [use(HeroUpgradeAttrItem)],
    children: [back, words, left, arrow, right],
  };
}
