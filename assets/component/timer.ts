import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { type TextOptions, text } from '../kit';

/** The time left, "05:12:33". Code calls `startTimer` of the `TimerComponent`. */
export function timer(name: string, options: TextOptions = {}): NodeSpec {
  return withParts(text(name, '', { size: [130, 30], ...options }), use(TimerComponent));
}
