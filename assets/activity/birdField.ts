import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MGFlyBirdMainComponent } from '#module/games/bird/MGFlyBirdMainComponent';
import { clip, fill, group, type Place, picture, skin } from '../component';

/** Size of one copy of the repeating scene, enlarged a little to cover the tallest windows. */
const [SCENE_WIDTH, SCENE_HEIGHT] = [2120, 1696];
const [WIDTH, HEIGHT] = [720, 840];
/** Distance from the window's top to the stage, which leaves room for a page's head. */
const STAGE_TOP = 400;
const TRUNK = [110, 80] as const;
/** Side of the bird's picture, and the smaller area that obstacles can hit. */
const [BIRD_SIDE, HIT_AREA] = [92, [56, 48]] as const;

const edge = (side: 1 | -1): NodeSpec =>
  skin('stageEdge', 'veil', { size: [6, HEIGHT], x: side * (WIDTH / 2 + 3), opacity: 190 });

/** The bird's playing field: the scene that runs past, and a stage of the same size in every window. */
export const birdField = (
  name: string,
  place: Place,
  settings: Partial<MGFlyBirdMainComponent> = {},
  top = STAGE_TOP,
): NodeSpec =>
  group(name, { ...place, parts: [use(MGFlyBirdMainComponent, settings)] }, [
    group('sky', { center: [0, 0], size: [0, 0] }, [
      group(
        'gp_bg',
        { size: [2 * SCENE_WIDTH, SCENE_HEIGHT] },
        [-1, 1, 3].map((i) =>
          picture('piece', 'scene/login', {
            size: [SCENE_WIDTH + 1, SCENE_HEIGHT],
            x: (i * SCENE_WIDTH) / 2,
          }),
        ),
      ),
    ]),
    skin('grass', 'veil', { left: -1600, right: -1600, top: top + HEIGHT, bottom: 0, color: '#4d9a43' }),
    skin('grassEdge', 'veil', {
      left: -1600,
      right: -1600,
      top: top + HEIGHT,
      size: [720, 12],
      color: '#b5ea7e',
    }),
    group('stagePlace', { size: [WIDTH, HEIGHT], top, center: [0, undefined] }, [
      edge(-1),
      edge(1),
      clip('birdStage', { size: [WIDTH, HEIGHT] }, [
        skin('obstacle', 'pillar', { size: TRUNK }),
        group('bird', { size: HIT_AREA, x: -200 }, [
          { ...picture('birdPicture', 'icon/bird', { size: [BIRD_SIDE, BIRD_SIDE] }), scale: [-1, 1] },
        ]),
      ]),
    ]),
    // Covers the whole window. Each tap is a flap, so the button neither shrinks nor vibrates.
    group('touchArea', {
      ...fill([0, -1600, 0, -1600]),
      parts: [use(GameButton, { Scale: 1, shakeEnable: false })],
    }),
  ]);
