import { battleSlot } from '#assets/battle/field';
import battleView from '#assets/battle/prefabs/view/battle_view';
import { StandIns } from '#assets/standin/StandIns';
import { assets } from '#engine/assets/AssetManager';
import { engine } from '#engine/Engine';
import { buildNode } from '#engine/prefab/build';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleDemo } from '#tests/gallery/battle/BattleDemo';
import { median, type Ratio, ratioOf } from '../compare';
import { nextFrame } from './scenes';

const FRAMES = 1200;
/** Frames until all figures and effects are loaded. */
const WARM_UP = 900;
const SEEN_LIMIT = 1;
const UNSEEN_LIMIT = 0.3;
const SPEED = 2;

async function timeFrames(warmUp: number): Promise<number[]> {
  const times: number[] = [];
  for (let frame = 0; frame < warmUp + FRAMES; frame++) {
    const start = performance.now();
    engine.tick(1 / 60);
    if (frame >= warmUp) times.push(performance.now() - start);
    if (frame % 2 === 0) await nextFrame();
  }
  return times.sort((a, b) => a - b);
}

/** Measures a battle of five against five at double speed, first fully visible, then behind another screen. */
export async function benchFight(): Promise<Ratio[]> {
  assets.start({
    base: '.',
    manifests: {},
    standIns: new StandIns('.'),
    drawn: ['kit', 'icon', 'thing', 'figure', 'scene'],
    prefabs: {
      'battleSkillRes/prefabs/yellSkillEffect': () =>
        import('#assets/battleSkillRes/prefabs/yellSkillEffect'),
    },
    buildPrefab: buildNode,
  });
  const field = buildNode({ ...battleSlot(), children: [battleView] });
  const battle = field.addComponent(BattleDemo);
  engine.root.addChild(field);
  engine.tick(1 / 60);
  battle.fightOn(SPEED);
  const seen = await timeFrames(WARM_UP);
  const worst = seen[Math.floor(FRAMES * 0.99)].toFixed(1);
  field.drawn = false;
  field.getComponentsInChildren(BattleBlackboard)[0].inBackground();
  const unseen = await timeFrames(WARM_UP / 3);
  field.destroy();
  return [
    ratioOf(
      `scene: five against five at double speed, 1 frame in 100 takes ${worst} ms / ${SEEN_LIMIT} ms`,
      median(seen),
      SEEN_LIMIT,
    ),
    ratioOf(`scene: the same behind another screen / ${UNSEEN_LIMIT} ms`, median(unseen), UNSEEN_LIMIT),
  ];
}
