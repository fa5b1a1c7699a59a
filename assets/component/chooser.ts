/*
 * Builds a row of controls around one number field and hands them to a single `MultOptGroup`.
 * `step` makes the four held buttons; `chooser` sets them left and right of the field, links each
 * control to the group and lists it among the children.
 */
import { link, type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { EditBox } from '#engine/text/edit/EditBox';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { LongTouchButtonComponent } from '#framework/view/widget/LongTouchButtonComponent';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { at, button, input, type Place, skin, text } from '../kit';

/** A button that repeats its step while it is held. */
function step(name: string, words: string, x: number): NodeSpec {
  // The node is 70 wide and its face 64, so steps 70 apart, such as -228 and -158, meet without
  // overlapping while their faces stay 6 apart.
  return {
    name,
    size: [70, 80],
    x,
    parts: [use(LongTouchButtonComponent as ComponentClass)],
    children: [
      skin('bg', 'btn_blue_small', { size: [64, 64] }),
      text('label', words, { size: [56, 40], y: 2, fontSize: 24, color: '#ffffff', shadow: true }),
    ],
  };
}

/** Chooses an amount: "-10", "-", a field, "+", "+10" and "最大". */
export function chooser(name = 'mult_opt_group', place: Place = {}): NodeSpec {
  const [minus10, minus, plus, plus10] = [
    step('minus10Btn', '-10', -228),
    step('minusBtn', '-', -158),
    step('plusBtn', '+', 34),
    step('a10Btn', '+10', 104),
  ];
  const field = input('edit', '', { size: [116, 60], x: -62, maxLength: 9, isNumber: true });
  const maximum = button('maxBtn', '最大', {
    small: true,
    kind: 'green',
    size: [112, 64],
    x: 204,
    fontSize: 24,
  });
  // The field is linked by its node name, so 'edit' here must match the name given to `input`; the
  // buttons are linked by their specs.
  const settings: Partial<MultOptGroup> = {
    minus10Btn: link(minus10, LongTouchButtonComponent),
    minusBtn: link(minus, LongTouchButtonComponent),
    plusBtn: link(plus, LongTouchButtonComponent),
    a10Btn: link(plus10, LongTouchButtonComponent),
    maxBtn: link(maximum, CommonButtonComponent),
    edit: link('edit', EditBox),
  };
  // A `size` in `place` replaces 540 by 80, but the children keep their fixed x.
  return {
    name,
    ...at({ size: [540, 80], ...place }),
    parts: [use(MultOptGroup, settings)],
    children: [minus10, minus, field, plus, plus10, maximum],
  };
}
