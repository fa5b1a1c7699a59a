import {
  AtlasAttachmentLoader,
  type SkeletonData,
  SkeletonJson,
  SpineTexture,
  TextureAtlas,
  TextureAtlasPage,
  TextureAtlasRegion,
} from '@esotericsoftware/spine-pixi-v8';
import { Texture } from 'pixi.js';
import '#engine/assets/readSkeleton';

/** A body with a hat: it sways for a second ("sway"), or steps aside and back in half a second ("step"). */
export function sampleSkeleton(): SkeletonData {
  const atlas = new TextureAtlas('');
  for (const name of ['body', 'hat']) {
    const page = new TextureAtlasPage(name);
    page.texture = SpineTexture.from(Texture.WHITE.source);
    const region = new TextureAtlasRegion(page, name);
    region.texture = page.texture;
    atlas.regions.push(region);
  }
  const size = { width: 100, height: 100 };
  return new SkeletonJson(new AtlasAttachmentLoader(atlas)).readSkeletonData({
    skeleton: { spine: '4.3.0', x: -50, y: 0, width: 100, height: 200 },
    bones: [
      { name: 'root' },
      { name: 'body', parent: 'root', y: 60 },
      { name: 'top', parent: 'body', y: 70 },
    ],
    slots: [
      { name: 'body', bone: 'body', attachment: 'body' },
      { name: 'hat', bone: 'top', attachment: 'hat' },
    ],
    skins: [{ name: 'default', attachments: { body: { body: size }, hat: { hat: size } } }],
    events: { foot: { string: 'left' } },
    animations: {
      sway: { bones: { body: { rotate: [{ value: 0 }, { time: 0.5, value: 90 }, { time: 1, value: 0 }] } } },
      step: {
        bones: { root: { translate: [{ x: 0 }, { time: 0.25, x: 40 }, { time: 0.5, x: 0 }] } },
        events: [{ time: 0.25, name: 'foot' }],
      },
    },
  });
}
