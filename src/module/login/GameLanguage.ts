import { LangParser } from '#config/LangParser';
import { AgentConfig } from '#core/agent/AgentConfig';
import { LanguageTypeMap2ConfigName } from '#core/constant/ClientEnum';
import { LanguageType } from '#core/constant/LanguageType';
import { numberStyle } from '#core/utils/NumberFormatUtils';
import { prefabTexts } from '#extension/game/GameLabel';
import { variantChoice } from '#extension/game/languageVariant';
import { SettingModule } from '#module/setting/SettingModule';
import { setGetCodeFun, withoutMark } from '#runtime/i18n';
import { DataFile } from './DataFile';

/** The language that the game speaks. Only the test channel speaks another than its own. */
export class GameLanguage {
  private readonly file = new DataFile(
    () => LanguageTypeMap2ConfigName[SettingModule.Ins.language],
    () => `login/config/${LanguageTypeMap2ConfigName[SettingModule.Ins.language]}`,
  );

  constructor() {
    variantChoice.agentCode = () => AgentConfig.Ins.getAgentCode;
    variantChoice.language = () => SettingModule.Ins.language;
  }

  /** Chooses how texts are looked up; answers whether the language's file is needed for it. */
  choose(): boolean {
    const { language } = SettingModule.Ins;
    const isOwn = language === LanguageType.Chinese || language === LanguageType.Default;
    const isTranslated = !isOwn && AgentConfig.Ins.getAgentCode === 'test';
    // For what the page says itself.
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
