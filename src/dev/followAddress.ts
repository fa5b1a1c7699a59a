import { LanguageType } from '#core/constant/LanguageType';
import { SettingModule } from '#core/setting/SettingModule';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { screens } from './screens';
import './views';

const MAIN_SCREENS = ['HangUpView', 'MainView'];

/**
 * Follows the page's address in developer builds. `?open=HangUpView,ItemDetailView` opens screens over one another once
 * the game has started; `data-opened` is then set on the html element. `lang=en` chooses the language.
 * `?scene=BattleDebug` shows a test scene in place of the game; only then the function returns true.
 */
export function followAddress(): boolean {
  // Also available in the console: `screens.open('ItemDetailView')`.
  Object.assign(globalThis, { screens });
  const query = new URLSearchParams(location.search);
  const language = query.get('lang');
  SettingModule.Ins.loadCacheData();
  if (language) {
    SettingModule.Ins.language = language === 'en' ? LanguageType.English : LanguageType.Chinese;
    // Removed from the address, so that the player can change the language in the settings.
    query.delete('lang');
    history.replaceState(history.state, '', `?${query}`);
  }
  const scene = query.get('scene');
  if (scene) {
    import('./openScene').then(({ openScene }) => openScene(scene)).catch(console.error);
    return true;
  }
  const names = query.get('open')?.split(',').filter(Boolean) ?? [];

  const onOpen = async () => {
    if (!MAIN_SCREENS.every((name) => UIMgr.Ins.isOpen(name))) return;
    UIMgr.Ins.removeListener(UIEventType.OpenAnimationDone, onOpen);
    // Remains of the login would cover the screens for a moment.
    for (const name of ['LoginView', 'PopMsgView']) UIMgr.Ins.close(name, false);
    for (const name of names) {
      if (!(await screens.open(name))) console.error(`Screen "${name}" did not open`);
    }
    document.documentElement.dataset.opened = names.join();
  };
  UIMgr.Ins.addListener(UIEventType.OpenAnimationDone, onOpen);
  return false;
}
