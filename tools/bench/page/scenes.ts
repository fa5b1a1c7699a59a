import { Application, BatcherPipe, extensions, Sprite as PlainSprite, Text, Texture } from 'pixi.js';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { engine } from '#engine/Engine';
import { Sprite } from '#engine/render/Sprite';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { median, type Ratio, ratioOf } from '../compare';

const SPRITES = 2000;
const LABELS = 200;
const FRAMES = 1000;
/** Our nodes can do more than the library's sprites. */
const MAX_RATIO = 1.1;
/** Number of comparisons, each with new scenes: their layout in memory changes a result by up to a fifth. */
const ROUNDS = 11;
const ROUND_FRAMES = 300;
/** Frames until both scenes run at full speed. */
const WARM_UP = 500;
const ROUND_WARM_UP = 100;
const WIDTH = 720;
const HEIGHT = 1280;
/** Scale of both scenes. Small, as drawing is slow without a graphics card and only the script is measured. */
const SCENE_SCALE = 1 / 8;

/** Place of a thing in a frame, the same for both scenes. */
const placeX = (i: number, frame: number) => (i * 37 + frame * 3) % WIDTH;
const placeY = (i: number, frame: number) => (i * 53 + frame * 2) % HEIGHT;

function drawnTexture(): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = 64;
  canvas.height = 64;
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  context.fillStyle = '#f9a825';
  context.arc(32, 32, 30, 0, 7);
  context.fill();
  return Texture.from(canvas);
}

/** 2,000 sprites and 200 labels that move. */
interface Scene {
  add(i: number): void;
  draw(frame: number): void;
  clear(): void;
}

/** The scene on the drawing library alone. */
async function plainScene(): Promise<Scene> {
  // Restores the library's own batching, which the engine has replaced.
  extensions.remove(BatcherPipe);
  extensions.add(BatcherPipe);
  const app = new Application();
  await app.init({
    width: WIDTH * SCENE_SCALE,
    height: HEIGHT * SCENE_SCALE,
    autoStart: false,
    antialias: false,
    preference: 'webgl',
  });
  document.body.appendChild(app.canvas);
  const texture = drawnTexture();
  const things: (PlainSprite | Text)[] = [];
  app.stage.scale.set(SCENE_SCALE);
  return {
    add(i) {
      const style = { fontSize: 24, fontWeight: 'bold', fill: '#5a3b23' } as const;
      const thing =
        i < SPRITES
          ? new PlainSprite({ texture, anchor: 0.5 })
          : new Text({ text: `英雄 ${i - SPRITES}`, style, anchor: 0.5 });
      things.push(thing);
      app.stage.addChild(thing);
    },
    draw(frame) {
      for (let i = 0; i < things.length; i++) things[i].position.set(placeX(i, frame), placeY(i, frame));
      app.renderer.render(app.stage);
    },
    clear() {
      for (const thing of things.splice(0)) thing.destroy();
    },
  };
}

function ourScene(): Scene {
  const picture = new SpriteFrame(drawnTexture());
  const root = new Node('scene');
  engine.root.addChild(root);
  const things: Node[] = [];
  return {
    add(i) {
      const node = new Node();
      root.addChild(node);
      if (i < SPRITES) node.addComponent(Sprite, { spriteFrame: picture });
      else {
        node.color = '#5a3b23';
        node.addComponent(Label, { string: `英雄 ${i - SPRITES}`, fontSize: 24 });
      }
      things.push(node);
    },
    draw(frame) {
      for (let i = 0; i < things.length; i++) things[i].setPosition(placeX(i, frame), placeY(i, frame));
      engine.tick(1 / 60);
    },
    clear() {
      for (const thing of things.splice(0)) thing.destroy();
    },
  };
}

export const nextFrame = () => new Promise(requestAnimationFrame);

/** Compares 2,000 moving sprites and 200 labels with the same scene on the drawing library alone. */
export async function benchMovingScene(): Promise<Ratio> {
  const scenes = [ourScene(), await plainScene()];
  const rounds: Ratio[] = [];
  for (let round = 0; round < ROUNDS; round++)
    rounds.push(await compareScenes(scenes, round ? ROUND_WARM_UP : WARM_UP));
  return rounds.sort((one, other) => one.ratio - other.ratio)[ROUNDS >> 1];
}

/** The scenes take turns at being first, as objects that are made later lie farther apart in memory. */
async function compareScenes(scenes: readonly Scene[], warmUp: number): Promise<Ratio> {
  const turns = (i: number) => (i % 2 ? [0, 1] : [1, 0]);
  for (let i = 0; i < SPRITES + LABELS; i++) for (const side of turns(i)) scenes[side].add(i);
  const times: [number[], number[]] = [[], []];
  for (let frame = 0; frame < ROUND_FRAMES + warmUp; frame++) {
    for (const side of turns(frame)) {
      const start = performance.now();
      scenes[side].draw(frame);
      if (frame >= warmUp) times[side].push(performance.now() - start);
    }
    if (frame % 4 === 0) await nextFrame();
  }
  for (const scene of scenes) scene.clear();
  const [a, b] = times.map(median);
  return ratioOf('scene: 2,000 moving sprites and 200 labels / plain PixiJS, ms', a, b, MAX_RATIO);
}

/** Measures a frame with 5,000 nodes at rest against its limit of 0.2 ms, and counts the pictures drawn meanwhile. */
export async function benchIdleScene(): Promise<Ratio> {
  const picture = new SpriteFrame(drawnTexture());
  const root = new Node('idle');
  engine.root.addChild(root);
  for (let i = 0; i < 5000; i++) {
    const node = new Node();
    node.setPosition(placeX(i, 0), placeY(i, 0));
    root.addChild(node);
    if (i % 2) node.addComponent(Sprite, { spriteFrame: picture });
  }
  for (let i = 0; i < 10; i++) engine.tick(1 / 60);
  await nextFrame();
  const drawn = engine.draws;
  const times: number[] = [];
  for (let i = 0; i < FRAMES; i++) {
    const start = performance.now();
    for (let j = 0; j < 10; j++) engine.tick(1 / 60);
    times.push((performance.now() - start) / 10);
  }
  const pictures = engine.draws - drawn;
  root.destroy();
  return ratioOf(`scene: 5,000 nodes at rest / 0.2 ms, ${pictures} pictures drawn`, median(times), 0.2);
}
