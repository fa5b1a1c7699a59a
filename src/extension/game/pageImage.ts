import { ImageSource, Texture } from 'pixi.js';
import { registry } from '#engine/assets/AssetRegistry';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { TextureAsset } from '#engine/assets/TextureAsset';

let count = 0;

/**
 * Lets the host page fetch a picture, for addresses that answer with one only to an image element. Such a fetch can't
 * be stopped, and one that fails says nothing.
 */
export function loadPageImage(address: string, done: (frame: SpriteFrame) => void): void {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.addEventListener('load', () => {
    const texture = new TextureAsset(new Texture({ source: new ImageSource({ resource: image }) }));
    registry.add(`page-image/${++count}`, texture);
    const frame = SpriteFrame.over(texture).addRef();
    done(frame);
    // Unless it was taken up, it goes.
    frame.decRef();
  });
  image.src = address;
}
