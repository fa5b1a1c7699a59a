import { BitmapFont, bitmapFontTextParser, Cache, Texture, TextureSource } from 'pixi.js';
import { afterEach, expect, it } from 'vitest';
import { FontAsset } from '#engine/assets/FontAsset';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { clearScene, show } from './scene';

const file = `info face="digits" size=40
common lineHeight=50 base=40 scaleW=64 scaleH=64 pages=1
page id=0 file="digits.png"
char id=49 x=2 y=4 width=20 height=30 xoffset=1 yoffset=10 xadvance=24 page=0
char id=50 x=24 y=4 width=22 height=30 xoffset=1 yoffset=10 xadvance=24 page=0`;

afterEach(clearScene);

it('shows the pictures of a bitmap font, and uses the system font for missing characters', () => {
  const source = new TextureSource({ width: 64, height: 64 });
  const data = bitmapFontTextParser.parse(file);
  Cache.set('bmf/digits-bitmap', new BitmapFont({ data, textures: [new Texture({ source })] }));
  const node = new Node();
  const label = node.addComponent(Label, {
    font: new FontAsset('bmf/digits', true),
    fontSize: 20,
    string: '12万',
  });
  show(node);
  expect(node.width).toBe(12 + 12 + 20);
  const [drawn, painted] = label.view.layers;
  expect([drawn.texture.source === source, drawn.count, painted.count]).toEqual([true, 2, 1]);
  // Drawn size of the first digit, half of that in the font, and its area on the page.
  const [left, top, right, , , bottom] = drawn.positions;
  expect([right - left, bottom - top]).toEqual([10, 15]);
  expect([...drawn.uvs.slice(0, 6)].map((place) => place * 64)).toEqual([2, 4, 22, 4, 22, 34]);
});
