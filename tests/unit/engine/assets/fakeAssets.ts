import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import { type AssetOptions, assets } from '#engine/assets/AssetManager';
import { registry } from '#engine/assets/AssetRegistry';
import type { Decoders } from '#engine/assets/Decoders';
import type { StandIns } from '#engine/assets/StandIns';

export interface FakeTexture {
  width: number;
  height: number;
  source: { format: string; isOnGpu: boolean; unload(): void };
}

export function fakeTexture(width = 10, height = 20): Texture & FakeTexture {
  const source = {
    format: 'bgra8unorm',
    isOnGpu: true,
    unload() {
      source.isOnGpu = false;
    },
  };
  return { width, height, source } as unknown as Texture & FakeTexture;
}

export const fakeDecoders: Decoders = {
  picture: async () => fakeTexture(),
  skeleton: async (json, _atlas, loadPage) => ({
    data: json as SkeletonData,
    pages: [await loadPage('page.png')],
  }),
  sound: async () => ({ duration: 1, length: 48_000, numberOfChannels: 2 }) as AudioBuffer,
  font: async () => {},
  bitmapFont: async () => {},
};

export const fakeStandIns: StandIns = {
  picture: async () => fakeTexture(),
  skeleton: async (path) => ({ name: path }) as SkeletonData,
  sound: async () => undefined,
};

/** Starts the asset manager with files by address. Returns a list that collects the requested addresses. */
export function useFiles(files: Record<string, unknown>, options: AssetOptions = {}): string[] {
  const requests: string[] = [];
  const fetch = async (url: string) => {
    requests.push(url);
    const content = files[url];
    if (content instanceof Error) throw content;
    if (content === undefined) return new Response('', { status: 404 });
    return new Response(typeof content === 'string' ? content : JSON.stringify(content));
  };
  for (const asset of [...registry]) registry.remove(asset._uuid);
  assets.start({ fetch, decoders: fakeDecoders, ...options });
  return requests;
}
