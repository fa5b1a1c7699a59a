import { Application, Sprite as PlainSprite, Text, Texture } from 'pixi.js';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { engine } from '#engine/Engine';
import { Sprite } from '#engine/render/Sprite';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { median, type Ratio, ratioOf } from '../compare';

const SPRITES = 2000;
const LABELS = 200;
const FRAMES = 1000;
/** Both run as fast as they can only after a while. */
const WARM_UP = 500;
const WIDTH = 720;
const HEIGHT = 1280;
/** Both scenes are shown small: the machine draws without a graphics card, and only the script counts. */
const SHOWN = 1 / 8;

/** Where a thing stands in a frame: the same for both scenes. */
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

/** The scene written straight on the drawing library; answers one frame of it. */
async function plainScene(): Promise<(frame: number) => void> {
  const app = new Application();
  await app.init({
    width: WIDTH * SHOWN,
    height: HEIGHT * SHOWN,
    autoStart: false,
    antialias: false,
    preference: 'webgl',
  });
  document.body.appendChild(app.canvas);
  const texture = drawnTexture();
  const things: (PlainSprite | Text)[] = [];
  for (let i = 0; i < SPRITES; i++) things.push(new PlainSprite({ texture, anchor: 0.5 }));
  for (let i = 0; i < LABELS; i++) {
    things.push(
      new Text({
        text: `英雄 ${i}`,
        style: { fontSize: 24, fontWeight: 'bold', fill: '#5a3b23' },
        anchor: 0.5,
      }),
    );
  }
  app.stage.addChild(...things);
  app.stage.scale.set(SHOWN);
  return (frame) => {
    for (let i = 0; i < things.length; i++) things[i].position.set(placeX(i, frame), placeY(i, frame));
    app.renderer.render(app.stage);
  };
}

function ourScene(): { move(frame: number): void; root: Node } {
  const picture = new SpriteFrame(drawnTexture());
  const root = new Node('scene');
  engine.root.addChild(root);
  const things: Node[] = [];
  for (let i = 0; i < SPRITES + LABELS; i++) {
    const node = new Node();
    root.addChild(node);
    if (i < SPRITES) node.addComponent(Sprite, { spriteFrame: picture });
    else {
      node.color = '#5a3b23';
      node.addComponent(Label, { string: `英雄 ${i - SPRITES}`, fontSize: 24 });
    }
    things.push(node);
  }
  return {
    root,
    move: (frame) => {
      for (let i = 0; i < things.length; i++) things[i].setPosition(placeX(i, frame), placeY(i, frame));
    },
  };
}

export const nextFrame = () => new Promise(requestAnimationFrame);

/** 2,000 moving sprites and 200 labels, beside the same scene without us. */
export async function benchMovingScene(): Promise<Ratio> {
  const plain = await plainScene();
  const { root, move } = ourScene();
  const times: [number[], number[]] = [[], []];
  for (let frame = 0; frame < FRAMES + WARM_UP; frame++) {
    // The two take turns, and each its turn at being first.
    for (const side of frame % 2 ? [0, 1] : [1, 0]) {
      const start = performance.now();
      if (side) plain(frame);
      else {
        move(frame);
        engine.tick(1 / 60);
      }
      if (frame >= WARM_UP) times[side].push(performance.now() - start);
    }
    if (frame % 4 === 0) await nextFrame();
  }
  root.destroy();
  const [ours, theirs] = times.map(median);
  return ratioOf('scene: 2,000 moving sprites and 200 labels / plain PixiJS, ms', ours, theirs);
}

/** 5,000 nodes at rest: the cost of a frame against its limit of 0.2 ms, and no picture drawn. */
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
