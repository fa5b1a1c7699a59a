import type { NodeSpec } from '#engine/prefab/build';
import { card, look, panel, text } from '../kit';

/** A message in a small panel, which `buttons` close. */
export function dialog(
  name: string,
  message: { name: string; words?: string },
  buttons: NodeSpec['children'],
): NodeSpec {
  return panel(name, { title: '提 示', size: [600, 420], close: false }, [
    card('messageCard', { top: 84, left: 30, right: 30, bottom: 140 }, [
      text(message.name, message.words, {
        top: 20,
        bottom: 20,
        left: 24,
        right: 24,
        fontSize: look.type.large,
      }),
    ]),
    ...(buttons ?? []),
  ]);
}
