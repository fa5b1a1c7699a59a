import { type ResourceWay, resourceWays } from '#component/resource/resourceWays';
import { constAmounts } from '#config/constants';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { askForGains } from '#module/net/lateGains';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { SeasonArenaProxy } from '#proxy/proxy/SeasonArenaProxy';
import { i18n } from '#runtime/i18n';
import { offerMore } from './offerMore';
import { CommonBuyTimesPanel } from './views';

/** Pages of the recharge screen. */
export enum RechargePage {
  Diamonds = 0,
  Vouchers = 1,
}

/** Opens a page of the recharge screen. The recharge feature replaces the function. */
export const recharge = {
  open: (_page: RechargePage): void => PopMgr.Ins.show(i18n('暂未开启')),
};

const ARENA_TICKET = 30000116;
/** For purchases of arena tickets. */
const ticketGate = new RequestGate();

function followMoney(code: Currency): ResourceWay {
  return {
    addEvent: (owner, handler) => WalletModule.Ins.addListener(code, handler, owner),
    removeEvent: (owner, handler) => WalletModule.Ins.removeListener(code, handler, owner),
  };
}

export function followItem(code: number, openWay?: () => void): ResourceWay {
  return {
    addEvent: (owner, handler) => BagModule.Ins.addItemListen(code, handler, owner),
    removeEvent: (owner, handler) => BagModule.Ins.removeItemListen(code, handler, owner),
    openWay,
  };
}

const isRechargeBlocked = () => Boolean(SDKMgr.Ins.getPerformConfig(PerformType.BlockRecharge, 0));
const isFeatureOpen = (feature: Feature) => UnlockMgr.Ins.checkPass(feature, true).allow;

const diamonds = followMoney(Currency.EPropertyTypeDiamond);
const money: Partial<Record<number, ResourceWay>> = {
  [Currency.EPropertyTypeDiamond]: {
    addEvent(owner, handler) {
      diamonds.addEvent(owner, handler);
      PlayerModule.Ins.addListener(PlayerModuleEventType.VipExpUpdate, handler, owner);
    },
    removeEvent(owner, handler) {
      diamonds.removeEvent(owner, handler);
      PlayerModule.Ins.removeListener(PlayerModuleEventType.VipExpUpdate, handler, owner);
    },
    isOpen: () => !isRechargeBlocked(),
    openWay() {
      if (isRechargeBlocked()) PopMgr.Ins.show(i18n('暂未开启'));
      else if (isFeatureOpen(Feature.Recharge)) recharge.open(RechargePage.Diamonds);
    },
  },
  [Currency.EPropertyTypeGold]: {
    ...followMoney(Currency.EPropertyTypeGold),
    openWay() {
      if (isFeatureOpen(Feature.TouchGoldHand)) UIMgr.Ins.open('TouchGoldView', UILayerType.View);
    },
  },
  [Currency.EPropertyTypeDevote]: { addEvent() {}, removeEvent() {} },
  [Currency.EPropertyTypeFishGold]: { ...followMoney(Currency.EPropertyTypeFishGold), isOpen: () => true },
};

/** Items whose plus opens the dialog that sells them. */
const shopItems = [30000002, 30000117, 30000127, 30000016, 30000136, 30000156, 30000227, 30000226, 30000186];
/** Items whose plus opens the recharge screen. */
const vouchers = [34800001, 30000170];
/** Items without a plus. */
const displayOnly = [30000131, 30000138, 30000171];

const items: Partial<Record<number, ResourceWay>> = {
  [ARENA_TICKET]: followItem(ARENA_TICKET, buyArenaTickets),
};
for (const code of shopItems) {
  items[code] = followItem(code, () => {
    const item = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeItem, code);
    if (item) offerMore(item);
  });
}
for (const code of vouchers) items[code] = followItem(code, () => recharge.open(RechargePage.Vouchers));
for (const code of displayOnly) items[code] = followItem(code);

/** How the resource bar follows and refills things, by entity type and code. Others have no plus. */
export const RESOURCE_BAR_WAY_CONFIG: Partial<Record<number, Partial<Record<number, ResourceWay>>>> = {
  [EntityType.EEntityTypeMoney]: money,
  [EntityType.EEntityTypeItem]: items,
};

resourceWays.find = (type, code) => {
  const way = RESOURCE_BAR_WAY_CONFIG[type]?.[code];
  if (way) return way;
  // Things without a plus still follow their stores.
  if (type === EntityType.EEntityTypeMoney) return followMoney(code);
  return type === EntityType.EEntityTypeItem ? followItem(code) : undefined;
};

function buyArenaTickets(): void {
  if (ticketGate.mustWait()) return;
  const [cost] = constAmounts('SeasonArenaChallengeCosts');
  const loader = cost && EntityDataLoader.Ins.getDataLoader(cost);
  if (!loader) return;
  UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
    moduleId: Feature.SeasonArena,
    curNum: loader.hasNum,
    maxNum: (loader.config as { maxNum?: number }).maxNum || Number.MAX_SAFE_INTEGER,
    hasBuyNum: 0,
    itemCfg: { type: EntityType.EEntityTypeItem, code: ARENA_TICKET },
    buyCB: (num: number) =>
      askForGains(ticketGate, (args) => SeasonArenaProxy.Ins.BuyChallengeCountRequest({ num }, args)),
  });
}
