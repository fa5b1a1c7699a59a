import { type NodeSpec, use } from '#engine/prefab/build';
import { GameEditBox } from '#extension/game/GameEditBox';
import { look, skin } from '../component';

const HEIGHT = 60;

interface FieldOptions {
  readonly width: number;
  readonly x?: number;
  readonly y?: number;
  /** The initial text. */
  readonly string?: string;
  readonly placeholder?: string;
}

/** A text field for testers, smaller than those for players. */
export function field(name: string, options: FieldOptions): NodeSpec[] {
  const { width, x = 0, y = 0, ...settings } = options;
  return [
    skin(`${name}Frame`, 'input', { x, y, size: [width, HEIGHT] }),
    {
      name,
      x,
      y,
      size: [width - 8, HEIGHT - 12],
      color: look.ink,
      parts: [use(GameEditBox, { fontSize: 20, padding: 6, ...settings })],
    },
  ];
}
