import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { addEntranceButton } from './activityButtons';
import './views';

addEntranceButton(BTN_ID.FIX_ACTIVITY, Entrance.FIX, {
  ...{ label: '精彩福利', icon: 'hangup/ui/common_icon_jingcaifuli', buttonType: BUTTON_TYPE.ICON },
  timerFunc: undefined,
});
addEntranceButton(BTN_ID.CYCLE_ACTIVITY, Entrance.CYCLE, {
  label: '限时活动',
  icon: 'hangup/ui/common_icon_xianshihuodong',
});
