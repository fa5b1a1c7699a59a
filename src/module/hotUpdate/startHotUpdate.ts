import { GameMgr } from '#core/manager/GameMgr';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { device } from '#engine/host/Device';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { MaintainedTipsDialogView } from '#module/login/views';
import { i18n } from '#runtime/i18n';
import { HotUpdateView } from './views';

/**
 * Updates the native app if the channel serves another version than the installed one. Returns whether it does; then
 * the login must wait, as the game restarts after the update or after the player has refused the download.
 */
export function startHotUpdate(version: string): boolean {
  if (DeviceUtils.IsXyx || !HotUpdateMgr.Ins?.checkUpdate(version)) return false;
  const open = () => UIMgr.Ins.open(HotUpdateView, UILayerType.View);
  if (device.isOnMobileData) {
    UIMgr.Ins.open(MaintainedTipsDialogView, UILayerType.View, {
      tipStr: i18n('非wifi网络，确定下载吗？'),
      isClickMaskerToClose: false,
      comfirmCB: open,
      cancelCB: () => GameMgr.Ins.restart(),
    });
  } else open();
  return true;
}
