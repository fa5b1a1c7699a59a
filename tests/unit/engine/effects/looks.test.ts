import { type Container, InstructionSet, type Renderer, Texture } from 'pixi.js';
import { beforeEach, expect, it } from 'vitest';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { BlackEffect } from '#engine/effects/BlackEffect';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Look } from '#engine/effects/look/Look';
import { LookPipe } from '#engine/effects/look/LookPipe';
import { Sprite } from '#engine/render/Sprite';
import { Node } from '#engine/scene/Node';

let scene: Node;
let cell: Node;
let icon: Node;

function addPicture(parent: Node, name: string): Node {
  const node = parent.addChild(new Node(name));
  node.addComponent(Sprite, { spriteFrame: new SpriteFrame(Texture.WHITE) });
  return node;
}

/** Collects the scene as the drawing library does. Returns the look of each picture by its node's name. */
function looks(): Record<string, Look> {
  const seen = new Map<Container, Look>();
  const blendMode = { pushBlendMode: () => {}, popBlendMode: () => {} };
  const sprite = { addRenderable: (view: Container) => seen.set(view, LookPipe.current) };
  const renderer = { renderPipes: { look: new LookPipe(), blendMode, sprite } };
  scene.view.collectRenderables(new InstructionSet(), renderer as unknown as Renderer, null as never);
  const looksBelow = (node: Node): [string, Look][] => {
    const look = seen.get(node.getPicture()?.view as Container);
    return [
      ...(look === undefined ? [] : [[node.name, look] as [string, Look]]),
      ...node.children.flatMap(looksBelow),
    ];
  };
  return Object.fromEntries(looksBelow(scene));
}

beforeEach(() => {
  scene = new Node('scene');
  scene.becomeRoot();
  cell = addPicture(scene, 'cell');
  icon = addPicture(cell, 'icon');
  addPicture(scene, 'other');
});

it('grey applies to all descendants of the node, also to those added later', () => {
  const effect = cell.addComponent(GrayEffect);
  addPicture(icon, 'late');
  const { Grey, None } = Look;
  expect(looks()).toEqual({ cell: Grey, icon: Grey, late: Grey, other: None });
  effect.enabled = false;
  expect(looks()).toEqual({ cell: None, icon: None, late: None, other: None });
});

it('black applies to the present descendants, also with new pictures, but not to those added later', () => {
  const effect = cell.addComponent(BlackEffect);
  addPicture(cell, 'dot');
  const { Black, None } = Look;
  expect(looks()).toEqual({ cell: Black, icon: Black, dot: None, other: None });
  for (const picture of [undefined, new SpriteFrame(Texture.WHITE)]) {
    icon.getComponent(Sprite)!.spriteFrame = picture;
  }
  expect(looks()).toEqual({ cell: Black, icon: Black, dot: None, other: None });
  effect.enabled = false;
  icon.destroy();
  expect(looks()).toEqual({ cell: None, dot: None, other: None });
});

it('grey and black can be combined, and switched off separately', () => {
  const grey = cell.addComponent(GrayEffect);
  const black = cell.addComponent(BlackEffect);
  expect(looks().icon).toBe(Look.Grey | Look.Black);
  grey.enabled = false;
  expect(looks().icon).toBe(Look.Black);
  grey.enabled = true;
  black.enabled = false;
  expect(looks().icon).toBe(Look.Grey);
});
