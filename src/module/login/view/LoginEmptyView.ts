import { BaseView } from '#framework/view/base/BaseView';

/** Nothing to see: it keeps the place of the login on its layer. */
export class LoginEmptyView extends BaseView {
  constructor() {
    super();
    this.skinName = 'login/prefabs/view/login/loginEmptyView';
    this.isPlayDefaultCloseSound = false;
    // Taps belong to the login view below.
    this.isBlockInputEvents = false;
  }
}
