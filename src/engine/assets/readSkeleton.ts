import {
  AtlasAttachmentLoader,
  type SkeletonData,
  SkeletonJson,
  Spine,
  SpinePipe,
  SpineTexture,
  TextureAtlas,
} from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import { drawing, runtime } from '../skeleton/runtime';
import type { Decoders } from './Decoders';
import type { TextureAsset } from './TextureAsset';

// A renderer that has started already doesn't know how to draw skeletons.
if (drawing.renderer) {
  const { renderPipes } = drawing.renderer as unknown as { renderPipes: Record<string, object> };
  renderPipes[SpinePipe.extension.name] ??= new SpinePipe(drawing.renderer);
}
Object.assign(runtime, { Spine, readSkeleton });

/** The files of one skeleton, page textures in the order of their names. */
export interface SkeletonFiles {
  readonly json: unknown;
  readonly atlasText: string;
  readonly textures: readonly TextureAsset[];
  readonly textureNames: readonly string[];
}

/** Makes skeleton data from files that have all been loaded. */
export function readSkeleton({ json, atlasText, textures, textureNames }: SkeletonFiles): SkeletonData {
  const atlas = new TextureAtlas(atlasText);
  const pages = atlas.pages.map(({ name }) => {
    const page = textures[textureNames.indexOf(name)];
    // The atlas describes a whole picture, so a part of a larger one can't serve.
    if (!page || page.isShared) throw new Error(`The skeleton's page "${name}" is missing`);
    return page.texture;
  });
  return assemble(json, atlas, pages);
}

/** Makes skeleton data from its description and its atlas, and loads the atlas's pages. */
export const loadSkeleton: Decoders['skeleton'] = async (json, atlasText, loadPage) => {
  const atlas = new TextureAtlas(atlasText);
  const pages = await Promise.all(atlas.pages.map(({ name, pma }) => loadPage(name, pma)));
  return { data: assemble(json, atlas, pages), pages };
};

function assemble(json: unknown, atlas: TextureAtlas, pages: readonly Texture[]): SkeletonData {
  for (const [i, page] of atlas.pages.entries()) page.setTexture(SpineTexture.from(pages[i].source));
  try {
    return new SkeletonJson(new AtlasAttachmentLoader(atlas)).readSkeletonData(json as object);
  } catch (error) {
    const { spine } = (json as { skeleton?: { spine?: string } }).skeleton ?? {};
    const what = `the skeleton of ${atlas.pages[0]?.name}, which Spine ${spine} has exported`;
    throw new Error(`Cannot read ${what}: ${(error as Error).message}`, { cause: error });
  }
}
