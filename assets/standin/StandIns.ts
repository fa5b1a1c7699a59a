import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import { Texture } from 'pixi.js';
import { LostFileError, loadCode } from '#engine/assets/Downloader';
import type { StandIns as StandInSource } from '#engine/assets/StandIns';
import { LogMgr } from '#runtime/LogMgr';
import { drawPlate, drawWords } from './drawWords';
import { PictureBook } from './PictureBook';
import { effectFor, type Frame, figureFor, pictureFor, type Words, wordsFor } from './rules';
import type { Painter } from './skeleton/staged';

/** Longest side of an effect's picture, where the picture's own size doesn't fit. */
const effectSizes: readonly (readonly [RegExp, number])[] = [
  [/^kit\/rays/, 760],
  [/^kit\/select/, 150],
  // The cloud covers the whole screen.
  [/^thing\/cloud$/, 2400],
  [/^(icon|thing)\//, 130],
];

/** Effects of a fight, such as projectiles and hits. */
const FIGHT_EFFECT = /^battleSkillRes\//;

/** Fish swim on the spot instead of standing on the ground. */
const FISH = /^model\/yu_/;

/** Folders with models of characters. */
const MODELS = /^(model|model_bs|fairylandHero)\//;

const loadMotions = () => loadCode(() => import('./skeleton/index'));

/** Provides a substitute for every missing picture, skeleton and sound. Fails only when the network does. */
export class StandIns implements StandInSource, Painter {
  private readonly book: PictureBook;
  private readonly drawn = new Map<string, Texture>();

  /** `base` is the URL of the folder with the baked art. */
  constructor(base: string) {
    this.book = new PictureBook(base);
  }

  /** Callers with the same path share one texture. */
  picture = async (path: string): Promise<Texture> => {
    const words = wordsFor(path);
    if (words) return this.words(words);
    const name = path.startsWith('figure/') ? path : pictureFor(path);
    return (name && (await this.find(name))) || this.draw(`plate ${path}`, () => drawPlate(path));
  };

  fetchAhead = (): Promise<void> => this.book.fetchAhead();

  words = (words: Words): Texture => this.draw(`${words.look} ${words.text}`, () => drawWords(words));

  async skeleton(path: string): Promise<SkeletonData> {
    const { makeEffect, makeFightEffect, makeSwimmer, stages } = await loadMotions();
    const name = path.slice(path.lastIndexOf('/') + 1);
    if (FIGHT_EFFECT.test(path)) return makeFightEffect(name, this);
    const stage = stages.find(([pattern]) => pattern.test(name))?.[1];
    if (stage) return stage(this);
    if (FISH.test(path)) return makeSwimmer(await this.drawing(path));
    const { motion, picture, words } = MODELS.test(path) ? { motion: 'figure' as const } : effectFor(path);
    if (motion === 'figure') return this.figure(path, picture);
    return makeEffect({
      manner: motion,
      picture: picture && (await this.picture(picture)),
      size: effectSizes.find(([pattern]) => picture && pattern.test(picture))?.[1],
      words: words && this.words(words),
      isRays: picture === 'kit/rays',
    });
  }

  /** Sounds are synthesized when they are first asked for. */
  async sound(path: string): Promise<ArrayBuffer | undefined> {
    const { soundFor } = await import('./sound/soundFor');
    return soundFor(path);
  }

  /** The large drawing of a character, or the icon of a prop, which has no large one. */
  private async drawing(path: string): Promise<Texture> {
    const name = figureFor(path);
    return (await this.find(`figure/${name}`)) ?? (await this.picture(`icon/${name}`));
  }

  private async figure(path: string, thing: Frame | undefined): Promise<SkeletonData> {
    const { makeFigure } = await loadMotions();
    const shadow = await this.find('kit/shadow');
    if (thing) return makeFigure(await this.picture(thing), shadow, true);
    return makeFigure(await this.drawing(path), shadow);
  }

  /** A baked picture, or undefined if there is none. A failed download throws, as a plate in its place would stay. */
  private async find(name: string): Promise<Texture | undefined> {
    try {
      return await this.book.picture(name);
    } catch (error) {
      if (error instanceof LostFileError) throw error;
      LogMgr.logWarning('A stand-in picture is missing', name, error);
      return undefined;
    }
  }

  private draw(key: string, make: () => Texture): Texture {
    let texture = this.drawn.get(key);
    if (!texture) {
      texture = typeof document === 'undefined' ? Texture.WHITE : make();
      this.drawn.set(key, texture);
    }
    return texture;
  }
}
