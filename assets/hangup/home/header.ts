import type { NodeSpec } from '#engine/prefab/build';
import { caption, group, look, playerHead, pressable, resourceBar, skin, text } from '../../component';

/** Who I am: head, name and strength, at the upper left. */
export const playerCard = (): NodeSpec =>
  group('playerInfo', { top: 0, left: 0, size: [420, 126] }, [
    playerHead('playerHead', { top: 24, left: 16, size: [92, 92] }),
    group('btn_player', { top: 20, left: 118, size: [290, 96], parts: pressable() }, [
      caption('playerName', '', { top: 6, left: 2, size: [288, 36], align: 'left', fontSize: 26 }),
      skin('powerPill', 'pill', {
        ...{ top: 52, left: 0, size: [176, 38] },
        children: [text('lb_fightcap', '', { size: [148, 32], fontSize: 22, color: look.gold })],
      }),
    ]),
  ]);

/** What I own. The voucher stands left of the diamonds, while there is one. */
export const purse = (): NodeSpec[] => [
  resourceBar('resourceBar', { upright: true, top: 24, right: 20 }),
  resourceBar('resourceBar2', { top: 27, right: 196, size: [90, 36] }),
];
