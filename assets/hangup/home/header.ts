import type { NodeSpec } from '#engine/prefab/build';
import { caption, group, look, playerHead, pressable, resourceBar, skin, text } from '../../component';

/** The player's own head. The label `playerLevel`, which code fills with words, replaces the usual level. */
function ownHead(): NodeSpec {
  const head = playerHead('playerHead', { top: 24, left: 16, size: [92, 92] });
  const others = head.children?.filter((part) => part && part.name !== 'headLevel') ?? [];
  const level = caption('playerLevel', '', { size: [92, 26], y: -33, fontSize: 20 });
  return { ...head, children: [...others, level] };
}

/** The player's head, name and strength, at the upper left. */
export const playerCard = (): NodeSpec =>
  group('playerInfo', { top: 0, left: 0, size: [420, 126] }, [
    ownHead(),
    group('btn_player', { top: 20, left: 118, size: [290, 96], parts: pressable() }, [
      caption('playerName', '', { top: 6, left: 2, size: [288, 36], align: 'left', fontSize: 26 }),
      skin('powerPill', 'pill', {
        top: 52,
        left: 0,
        size: [176, 38],
        children: [text('lb_fightcap', '', { size: [148, 32], fontSize: 22, color: look.gold })],
      }),
    ]),
  ]);

/** What the player owns. A voucher stands left of the diamonds while there is one. */
export const purse = (): NodeSpec[] => [
  resourceBar('resourceBar', { upright: true, top: 24, right: 20 }),
  resourceBar('resourceBar2', { top: 27, right: 196, size: [90, 36] }),
];
