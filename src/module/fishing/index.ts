import './FishDataLoader';
import './FishEntityParser';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { ProtocolId } from '#proxy/proto/protocol';
import { storeComesLate } from '#runtime/lateStores';
import { whenMade } from '#runtime/single';
import './tackleShop';
import { FishingMainView, FishingPreView } from './views';

RegisterActConfig(ActivityType.FishingActivity, { view: FishingMainView });

storeComesLate(Feature.Fishing, [ProtocolId.Fishing, ProtocolId.FishTank], () => import('./FishingModule'));

// Registered here and not by the store, as other features may jump here before the store is loaded.
whenMade(JumpMgr, () =>
  JumpMgr.Ins.addModuleJumpConfig(Feature.Fishing, () => UIMgr.Ins.open(FishingPreView, UILayerType.View)),
);

addMainButton(BTN_ID.FISH, {
  name: 'Fish',
  label: '钓鱼',
  icon: 'hangup/ui/common_icon_diaoyu',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.Fishing_Entrance,
  unlockModule: Feature.Fishing,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(FishingMainView, UILayerType.View, {}),
});
