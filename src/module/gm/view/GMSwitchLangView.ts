/*
 * Lists the languages on offer and restarts the client's flow through beginAnew once the language
 * has changed. The rows write the choice to SettingModule, and this view hears of it by the
 * LanguageUpdate event, so the two need no direct link.
 */
import { LanguageType } from '#core/constant/LanguageType';
import { SettingModule, SettingModuleEventType } from '#core/setting/SettingModule';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { beginAnew } from '#module/setting/beginAnew';
import { GMSwitchLanguageItemVo } from '../items/GMSwitchLanguageItem';

const { Default, Chinese, ChineseTraditional, English } = LanguageType;
const languages: readonly (readonly [LanguageType, string])[] = [
  [Default, '默认（中文）'],
  [Chinese, '中文'],
  [ChineseTraditional, '繁体中文'],
  [English, '英文'],
];

/** Lets a tester choose the client's language. */
export class GMSwitchLangView extends BasePanel {
  override skinName = 'gm/prefabs/gm_switch_language';
  private readonly ui = this.parts({ lang_list: ScrollerListComponent });

  override updateView(): void {
    const { language } = SettingModule.Ins;
    // The current language is compared by type, not by text: with Default set, only the first row
    // is marked, though the second also stands for Chinese.
    const rows = languages.map(([langType, langDesc]) =>
      Object.assign(new GMSwitchLanguageItemVo(), { langType, langDesc, curLang: langType === language }),
    );
    this.ui.lang_list.setData(rows);
  }

  override addEvents(): void {
    this.hear(SettingModule.Ins, SettingModuleEventType.LanguageUpdate, beginAnew);
  }
}
