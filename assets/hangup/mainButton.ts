import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { type EntranceOptions, entrance, picture, pressable } from '../kit';

const settings: Partial<CommonButtonComponent> = {
  icon: link('icon', GameSprite),
  label: link('label', Label),
};

/** A button around the battle, which code fills by the table of main-screen buttons. `dot`: place of its red dot. */
export function toolsButton(name: string, form: EntranceOptions, dot: [x: number, y: number]): NodeSpec {
  const face = entrance(name, '', '', form);
  const [, ...others] = pressable();
  return {
    ...face,
    parts: [
      use(CommonButtonComponent, settings),
      use(TimerComponent, form.clock ? { label: link('clock', Label) } : {}),
      ...others,
    ],
    children: [
      ...(face.children ?? []),
      picture('notice_img_obj', 'kit/dot', { x: dot[0], y: dot[1], active: false }),
    ],
  };
}
