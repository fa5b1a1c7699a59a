import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { HeroEquipMainViewHeroItem } from '#module/heroEquip/items/HeroEquipMainViewHeroItem';
import { group, number, picture, skin } from '../component';

const SIDE = 116;
/** Tint of the heroes who aren't chosen. */
const DIM_COLOR = '#8b8b8b';

/** A hero of the team, in the column of the equipment screen. */
export const heroCell: NodeSpec = {
  name: 'equipHero',
  size: [SIDE, SIDE],
  parts: [use(HeroEquipMainViewHeroItem), use(GameButton)],
  children: [
    group('face', { size: [SIDE, SIDE], scale: 0.8 }, [
      skin('heroBack', 'cell_0', { size: [SIDE, SIDE], color: DIM_COLOR }),
      skin('heroFrame', 'cell_0', { size: [SIDE, SIDE], color: DIM_COLOR }),
      picture('heroIcon', '', { size: [84, 84], y: 2, color: DIM_COLOR }),
      number('heroLevel', {
        outline: true,
        fontSize: 24,
        align: 'right',
        x: SIDE / 2 - 10,
        y: 22 - SIDE / 2,
      }),
      skin('selectImg', 'select', { size: [SIDE + 10, SIDE + 10], y: 2, active: false }),
      picture('redNode', 'kit/dot', { x: SIDE / 2 - 6, y: SIDE / 2 - 6, active: false }),
    ]),
  ],
};
