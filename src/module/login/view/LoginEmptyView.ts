import { BaseView } from '#framework/view/base/BaseView';

/** Nothing to see: it keeps the place of the login on its layer. */
export class LoginEmptyView extends BaseView {
  override skinName = 'login/prefabs/view/login/loginEmptyView';
  override isPlayDefaultCloseSound = false;
  // Taps belong to the login view below.
  override isBlockInputEvents = false;
}
