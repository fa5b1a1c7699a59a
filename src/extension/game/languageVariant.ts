import { LangAbbrMap } from '#core/constant/hostCodes';
import { LanguageType } from '#core/constant/LanguageType';
import { extensionOf, withoutExtension } from '#engine/assets/paths';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';

/** Channel and language that variants are chosen by. Replaced by the account and the settings. */
export const variantChoice = {
  agentCode: (): string => '',
  language: (): LanguageType => LanguageType.Default,
};

/** Whether the player's language isn't Chinese, in which the screens are written. */
export function isTranslated(): boolean {
  const language = variantChoice.language();
  return language !== LanguageType.Chinese && language !== LanguageType.Default;
}

/** Short code of the language for external files. Only on the test channel does it follow the player's language. */
export function outsideLanguage(): string {
  const isTest = variantChoice.agentCode() === 'test';
  return LangAbbrMap[isTest ? variantChoice.language() : LanguageType.Default];
}

/** File name suffix of the variants in that language; empty for the default language. */
function suffixFor(path: string): string {
  const language = path && outsideLanguage();
  return language && language !== LangAbbrMap[LanguageType.Default] ? `_${language}` : '';
}

/** Path of the file's language variant, or the given path if there is none. */
export function languageVariant(path: string): string {
  const suffix = suffixFor(path);
  if (!suffix) return path;
  const stem = withoutExtension(path);
  const extension = extensionOf(path);
  const manager = ResourceManager.sInstance;
  if (manager.isExtRes(path)) {
    const variant = stem + suffix + (extension || '.png');
    return extAssetMgr.has(variant) ? variant : path;
  }
  const variant = stem + suffix + extension;
  // A missing bundle starts loading, so that a later call finds the variant.
  if (!manager.loadBundle(manager.parseResPath(path).bundleName)) return path;
  return manager.hasAssetInBundle(variant, SpriteFrame) ? variant : path;
}

/** Removes the suffix of a language variant from a path. */
export function withoutVariant(source: string): string {
  const suffix = suffixFor(source);
  if (!suffix) return source;
  const stem = withoutExtension(source);
  const cut = stem.lastIndexOf(suffix);
  return cut > 0 ? stem.slice(0, cut) + extensionOf(source) : source;
}
