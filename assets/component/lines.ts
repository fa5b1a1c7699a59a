import { SimpleAttrComponent } from '#component/attr/SimpleAttrComponent';
import { SimpleLabelItemRenderComponent } from '#component/attr/SimpleLabelItemRenderComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { INNER, look, picture, skin, text } from '../kit';

/** Where the parts of a line stand: its name at the left, a value in the middle, the next value at the right. */
function columns(width: number) {
  const half = width / 2;
  return {
    name: { size: [width * 0.4, 34], x: 16 - half, align: 'left', color: look.quiet },
    now: { size: [width * 0.24, 34], x: width * 0.04 },
    next: { size: [width * 0.28, 34], x: half - 16, align: 'right', color: look.gain },
  } as const;
}

/**
 * An attribute as a line of text, with its next value if it has one. Its `SimpleAttrComponent` takes the record.
 * With `hasNext` off the value itself stands at the right.
 */
export function attrLine(name: string, width = INNER - 48, hasNext = true): NodeSpec {
  const place = columns(width);
  const words = text('attrName', '', hasNext ? place.name : { ...place.name, size: [width * 0.67 - 36, 34] });
  const value = text(
    'attrValue',
    '',
    hasNext ? place.now : { ...place.next, size: [width * 0.33, 34], color: look.ink },
  );
  const next = text('next', '', place.next);
  const arrow = picture('arrow', '', { size: [32, 26], x: width * 0.2, active: false });
  const stripe = skin('stripe', 'card', { size: [width, 42], active: false });
  return {
    name,
    size: [width, 42],
    parts: [use(SimpleAttrComponent)],
    children: [stripe, words, value, arrow, next],
  };
}

/** A line of text with a value and its next value. Its `SimpleLabelItemRenderComponent` takes the record. */
export function changeLine(name: string, width = INNER - 48): NodeSpec {
  const place = columns(width);
  const words = text('lineName', '', place.name);
  const current = text('current', '', place.now);
  const next = text('next', '', place.next);
  return {
    name,
    size: [width, 42],
    parts: [use(SimpleLabelItemRenderComponent)],
    children: [words, current, next],
  };
}
