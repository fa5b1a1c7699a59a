/*
 * Draws one language as a row and marks the current one by a flag and a grey button. A tap only
 * writes the language to SettingModule; GMSwitchLangView, which fills the rows, listens there for
 * the change.
 */
import { LanguageType } from '#core/constant/LanguageType';
import { SettingModule } from '#core/setting/SettingModule';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';

/** A language that the console offers. */
export class GMSwitchLanguageItemVo {
  langDesc = '';
  langType = LanguageType.Default;
  curLang = false;
}

export class GMSwitchLanguageItem extends BaseItemRender<GMSwitchLanguageItemVo> {
  private readonly ui = this.parts({ lang_lb: Label, cur_flag: Node, switch_btn: GameButton });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.switch_btn, () => {
      // Read at the tap, not in onEnable, so a row that was given other data sets the language it
      // now shows.
      SettingModule.Ins.language = this.data.langType;
    });
  }

  override dataChanged(): void {
    const { langDesc, curLang } = this.data;
    this.ui.lang_lb.string = i18n(langDesc);
    this.ui.cur_flag.active = curLang;
    this.ui.switch_btn.isGrey = curLang;
  }
}
