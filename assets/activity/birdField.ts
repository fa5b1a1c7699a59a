import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MGFlyBirdMainComponent } from '#module/games/bird/MGFlyBirdMainComponent';
import { clip, fill, group, type Place, picture, skin } from '../component';

/** The scene repeats; a little larger than drawn, it covers the longest windows. */
const [SCENE, HIGH] = [2120, 1696];
const [WIDTH, HEIGHT] = [720, 840];
/** Below the head of a page. */
const BELOW_HEAD = 400;
const TRUNK = [110, 80] as const;
/** The picture, and what can be hit of it. */
const [BIRD, BODY] = [92, [56, 48]] as const;

const edge = (side: 1 | -1): NodeSpec =>
  skin('stageEdge', 'veil', { size: [6, HEIGHT], x: side * (WIDTH / 2 + 3), opacity: 190 });

/** Where the bird flies: the scene that runs past, and its stage, which is the same in every window. */
export const birdField = (
  name: string,
  place: Place,
  settings: Partial<MGFlyBirdMainComponent> = {},
  top = BELOW_HEAD,
): NodeSpec =>
  group(name, { ...place, parts: [use(MGFlyBirdMainComponent, settings)] }, [
    group('sky', { center: [0, 0], size: [0, 0] }, [
      group(
        'gp_bg',
        { size: [2 * SCENE, HIGH] },
        [-1, 1, 3].map((i) =>
          picture('piece', 'scene/login', { size: [SCENE + 1, HIGH], x: (i * SCENE) / 2 }),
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
        group('bird', { size: BODY, x: -200 }, [
          { ...picture('birdPicture', 'icon/bird', { size: [BIRD, BIRD] }), scale: [-1, 1] },
        ]),
      ]),
    ]),
    // All of the window, however wide. Nothing shrinks or buzzes with each flap.
    group('touchArea', {
      ...fill([0, -1600, 0, -1600]),
      parts: [use(GameButton, { Scale: 1, shakeEnable: false })],
    }),
  ]);
