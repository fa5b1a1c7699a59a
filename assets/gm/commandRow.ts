import { type NodeSpec, use } from '#engine/prefab/build';
import { GMCommandItem } from '#module/gm/items/GMCommandItem';
import { GMConfigComp } from '#module/gm/items/GMConfigComp';
import { button, iconButton, look, skin, text } from '../component';
import { field } from './field';

/** An argument of a command, with its prompt above. Code sets its width by the number of arguments. */
const argument = (name: string): NodeSpec => ({
  name,
  size: [94, 96],
  parts: [use(GMConfigComp)],
  children: [
    text('prompt', '', { y: 32, size: [94, 24], fontSize: 18, color: look.quiet }),
    ...field('edit', { width: 94, y: -12 }),
  ],
});

/** A command of the testers' console: a star for favourites, the caption, the arguments, and the button to run it. */
export const commandRow = (): NodeSpec => ({
  name: 'GMCommandItem',
  size: [608, 108],
  parts: [use(GMCommandItem)],
  children: [
    skin('bg', 'card', { size: [608, 108] }),
    iconButton('btn_star', 'kit/star_off', { x: -262, pictureSize: [44, 44] }),
    text('lb_caption', '', { x: -222, size: [154, 84], align: 'left', overflow: 'shrink' }),
    argument('field0'),
    argument('field1'),
    button('btn_run', '开启', { x: 236, size: [112, 72], small: true }),
  ],
});
