import { BaseView } from '#framework/view/base/BaseView';

/** An invisible view that stays open beside the login view until the game's main screens are open. */
export class LoginEmptyView extends BaseView {
  override skinName = 'login/prefabs/view/login/loginEmptyView';
  override isPlayDefaultCloseSound = false;
  // Taps belong to the login view below.
  override isBlockInputEvents = false;
}
