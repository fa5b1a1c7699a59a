import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { FriendPetModule } from './FriendPetModule';
import { friendPetRequests } from './friendPetRequests';

/** Opens the panel that sells further catches for today. */
export function offerCatches(): void {
  const store = FriendPetModule.Ins;
  if (friendPetRequests.purchaseGate.mustWait()) return;
  UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
    moduleId: Feature.FriendPet,
    curNum: store.curArrestTimes,
    get hasBuyNum() {
      return store.boughtCatches;
    },
    target: { name: i18n('抓捕次数'), icon: 'thing/pet_net' },
    buyCB: (num) => friendPetRequests.buyCatches(num),
  });
}
