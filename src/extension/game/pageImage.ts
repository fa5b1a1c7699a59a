import { ImageSource, Texture } from 'pixi.js';
import { registry } from '#engine/assets/AssetRegistry';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { TextureAsset } from '#engine/assets/TextureAsset';

let count = 0;

/**
 * Loads a picture through an image element, for addresses that don't allow other requests. The load has no id,
 * as it can't be stopped, and `done` isn't called if it fails.
 */
export function loadPageImage(address: string, done: (frame: SpriteFrame) => void): undefined {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.addEventListener('load', () => {
    const texture = new TextureAsset(new Texture({ source: new ImageSource({ resource: image }) }));
    registry.add(`page-image/${++count}`, texture);
    const frame = SpriteFrame.over(texture).addRef();
    done(frame);
    // Destroys the frame unless `done` has taken a reference.
    frame.decRef();
  });
  image.src = address;
}
