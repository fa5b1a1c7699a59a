import { LanguageType } from '#core/constant/LanguageType';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { SettingModule } from '#module/setting/SettingModule';
import { screens } from './screens';
import './views';

const MAIN_SCREENS = ['HangUpView', 'MainView'];

/**
 * What the address asks for, in developer builds: `?open=HangUpView,ItemDetailView` opens screens over one another as
 * soon as the game is there, `lang=en` chooses the language. The page's element bears `data-opened` when they are open.
 * `?scene=BattleDebug` shows a test scene in place of the game: answers whether it does.
 */
export function followAddress(): boolean {
  // For the console, too: `screens.open('ItemDetailView')`.
  Object.assign(globalThis, { screens });
  const query = new URLSearchParams(location.search);
  const language = query.get('lang');
  SettingModule.Ins.loadCacheData();
  if (language) {
    SettingModule.Ins.language = language === 'en' ? LanguageType.English : LanguageType.Chinese;
    // From now on the settings decide.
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
    // What the login has left would lie over them for a moment.
    for (const name of ['LoginView', 'PopMsgView']) UIMgr.Ins.close(name, false);
    for (const name of names) {
      if (!(await screens.open(name))) console.error(`"${name}" never came`);
    }
    document.documentElement.dataset.opened = names.join();
  };
  UIMgr.Ins.addListener(UIEventType.OpenAnimationDone, onOpen);
  return false;
}
