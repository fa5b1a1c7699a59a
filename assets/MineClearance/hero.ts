import { type NodeSpec, use } from '#engine/prefab/build';
import { GameHeroItemChangePosComp } from '#module/MineClearance/items/GameHeroItemChangePosComp';
import { GameHeroItemComp } from '#module/MineClearance/items/GameHeroItemComp';
import { caption, group, itemCell, picture, progressBar, skin } from '../component';

const SIDE = 116;

/** A hero in the maze, above the bar of its remaining life. */
export const mazeHero = (slot: number, x: number, y: number): NodeSpec => ({
  name: `gameHeroItem${slot}`,
  size: [SIDE, SIDE + 32],
  x,
  y,
  parts: [use(GameHeroItemComp), use(GameHeroItemChangePosComp, { slot })],
  children: [
    group('facePlace', { y: 16 }, [
      group('heroFace', { size: [SIDE, SIDE] }, [itemCell('heroCell', { side: SIDE, socket: true })]),
    ]),
    progressBar('lifeBar', { size: [SIDE, 24], y: -60 }),
    skin('riseTag', 'btn_green_small', {
      size: [110, 46],
      y: -46,
      active: false,
      children: [caption('riseWords', '复活', { size: [92, 34], y: 2, fontSize: 24 })],
    }),
    picture('burst', 'kit/fight_burst', { size: [170, 150], y: 16, active: false }),
  ],
});
