import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import { Texture } from 'pixi.js';
import { LostFileError } from '#engine/assets/Downloader';
import type { StandIns as Wanted } from '#engine/assets/StandIns';
import { LogMgr } from '#runtime/LogMgr';
import { drawPlate, drawWords } from './drawWords';
import { PictureBook } from './PictureBook';
import { effectFor, type Frame, figureFor, pictureFor, type Words, wordsFor } from './rules';
import type { Painter } from './skeleton/staged';

/** Longest side of what an effect shows, where its own size won't do. */
const effectSizes: readonly (readonly [RegExp, number])[] = [
  [/^kit\/rays/, 760],
  [/^kit\/select/, 150],
  // It covers the whole screen.
  [/^thing\/cloud$/, 2400],
  [/^(icon|thing)\//, 130],
];

/** What flies and flashes in a fight. */
const FIGHT = /^battleSkillRes\//;

/** What has been caught: it has no ground to stand on. */
const FISH = /^model\/yu_/;

/** Where the folders hold characters. */
const MODELS = /^(model|model_bs|fairylandHero)\//;

/** Code comes over the same line as pictures. */
const loadMotions = () =>
  import('./skeleton/index').catch((error) => {
    throw new LostFileError(String(error), { cause: error });
  });

/** Shows something fitting for every picture, skeleton and sound that isn't there. It fails only when the line does. */
export class StandIns implements Wanted, Painter {
  private readonly book: PictureBook;
  private readonly drawn = new Map<string, Texture>();

  /** Takes the address of the folder that holds the baked art. */
  constructor(base: string) {
    this.book = new PictureBook(base);
  }

  /** The same picture for the same path: one texture serves all who ask. */
  picture = async (path: string): Promise<Texture> => {
    const words = wordsFor(path);
    if (words) return this.words(words);
    const name = path.startsWith('figure/') ? path : pictureFor(path);
    return (name && (await this.find(name))) || this.draw(`plate ${path}`, () => drawPlate(path));
  };

  words = (words: Words): Texture => this.draw(`${words.look} ${words.text}`, () => drawWords(words));

  async skeleton(path: string): Promise<SkeletonData> {
    const { makeEffect, makeFightEffect, makeSwimmer, stages } = await loadMotions();
    const name = path.slice(path.lastIndexOf('/') + 1);
    if (FIGHT.test(path)) return makeFightEffect(name, this);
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

  /** Sounds are played into being when they are first heard. */
  async sound(path: string): Promise<ArrayBuffer | undefined> {
    const { soundFor } = await import('./sound/soundFor');
    return soundFor(path);
  }

  /** Some are props, of which there is only the small drawing. */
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

  /** A baked picture; nothing when it can't be had. A lost one is no reason for a plate, which would stay for long. */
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
