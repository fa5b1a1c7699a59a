import { BaseView } from '#framework/view/base/BaseView';

/** The advice on healthy play, shown before the login. */
export class SplashScreenView extends BaseView {
  override skinName = 'login/prefabs/view/login/splashScreenView';
  override isPlayDefaultCloseSound = false;
}
