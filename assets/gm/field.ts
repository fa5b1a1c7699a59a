import { type NodeSpec, use } from '#engine/prefab/build';
import { EditBox } from '#engine/text/edit/EditBox';
import { look, skin } from '../component';

const HIGH = 60;

interface FieldOptions {
  readonly width: number;
  readonly x?: number;
  readonly y?: number;
  /** What usually stands there, and what is said while nothing does. */
  readonly string?: string;
  readonly placeholder?: string;
}

/** The frame and the box of a text to type, smaller than players get them. */
export function field(name: string, options: FieldOptions): NodeSpec[] {
  const { width, x = 0, y = 0, ...settings } = options;
  return [
    skin(`${name}Frame`, 'input', { x, y, size: [width, HIGH] }),
    {
      name,
      x,
      y,
      size: [width - 8, HIGH - 12],
      color: look.ink,
      parts: [use(EditBox, { fontSize: 20, padding: 6, ...settings })],
    },
  ];
}
