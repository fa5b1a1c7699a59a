import { BaseView } from '#framework/view/base/BaseView';

/** The advice on healthy play, before anything else. */
export class SplashScreenView extends BaseView {
  constructor() {
    super();
    this.skinName = 'login/prefabs/view/login/splashScreenView';
    this.isPlayDefaultCloseSound = false;
  }
}
