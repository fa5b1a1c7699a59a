import { LangAbbrMap } from '#core/constant/hostCodes';
import { LanguageType } from '#core/constant/LanguageType';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';

/** What the choice of a variant depends on. Accounts and settings hand it in. */
export const variantChoice = {
  agentCode: (): string => '',
  language: (): LanguageType => LanguageType.Default,
};

/** Whether the player reads another language than the one in which screens are written. */
export function isTranslated(): boolean {
  const language = variantChoice.language();
  return language !== LanguageType.Chinese && language !== LanguageType.Default;
}

/** The language of what comes from outside, in short. Only the test channel has another than its own. */
export function outsideLanguage(): string {
  const isTest = variantChoice.agentCode() === 'test';
  return LangAbbrMap[isTest ? variantChoice.language() : LanguageType.Default];
}

/** Pictures, skeletons and texts are shown in the player's language where such a file exists. */
function suffixFor(path: string): string {
  const language = path && outsideLanguage();
  return language && language !== LangAbbrMap[LanguageType.Default] ? `_${language}` : '';
}

function split(path: string): [stem: string, extension: string] {
  const dot = path.lastIndexOf('.');
  return dot > path.lastIndexOf('/') ? [path.slice(0, dot), path.slice(dot)] : [path, ''];
}

/** The path to load in place of the one given. */
export function languageVariant(path: string): string {
  const suffix = suffixFor(path);
  if (!suffix) return path;
  const [stem, extension] = split(path);
  const manager = ResourceManager.sInstance;
  if (manager.isExtRes(path)) {
    const variant = stem + suffix + (extension || '.png');
    return extAssetMgr.has(variant) ? variant : path;
  }
  const variant = stem + suffix + extension;
  // A bundle that isn't here yet begins to load, for the next time.
  if (!manager.loadBundle(manager.parseResPath(path).bundleName)) return path;
  return manager.hasAssetInBundle(variant, SpriteFrame) ? variant : path;
}

/** The path as the screen wrote it, whichever variant is shown. */
export function withoutVariant(source: string): string {
  const suffix = suffixFor(source);
  if (!suffix) return source;
  const [stem, extension] = split(source);
  const cut = stem.lastIndexOf(suffix);
  return cut > 0 ? stem.slice(0, cut) + extension : source;
}
