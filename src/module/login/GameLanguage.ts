import { LangParser } from '#config/LangParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { LanguageTypeMap2ConfigName } from '#core/constant/ClientEnum';
import { LanguageType } from '#core/constant/LanguageType';
import { SettingModule } from '#core/setting/SettingModule';
import { numberStyle } from '#core/utils/NumberFormatUtils';
import { prefabTexts } from '#extension/game/GameLabel';
import { variantChoice } from '#extension/game/languageVariant';
import { setGetCodeFun, withoutMark } from '#runtime/i18n';
import { DataFile } from './DataFile';

/** Applies the language that the player chose. Only the test channel has translations. */
export class GameLanguage {
  private readonly file = new DataFile(
    () => LanguageTypeMap2ConfigName[SettingModule.Ins.language],
    () => `login/config/${LanguageTypeMap2ConfigName[SettingModule.Ins.language]}`,
  );

  constructor() {
    variantChoice.agentCode = () => AgentConfig.Ins.getAgentCode;
    variantChoice.language = () => SettingModule.Ins.language;
  }

  /** Sets up how texts are looked up. Returns whether the language's file must be loaded for it. */
  choose(): boolean {
    const { language } = SettingModule.Ins;
    const isOriginal = language === LanguageType.Chinese || language === LanguageType.Default;
    const isTranslated = !isOriginal && AgentConfig.Ins.getAgentCode === 'test';
    // For the page's own messages.
    if (typeof document !== 'undefined') document.documentElement.lang = isTranslated ? 'en' : 'zh-CN';
    setGetCodeFun(isTranslated ? LangParser.getCode : (text) => text);
    numberStyle.isWestern = isTranslated;
    prefabTexts.getPrefab = isTranslated ? LangParser.getPrefab : withoutMark;
    if (!isTranslated) LangParser.clear();
    return isTranslated;
  }

  load(done: (isLoaded: boolean) => void): void {
    this.file.load((bytes) =>
      done(
        bytes !== undefined &&
          this.file.read(bytes, (reader) => new LangParser().writeBinaryDataImmediately(reader)),
      ),
    );
  }
}
