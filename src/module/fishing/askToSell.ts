import { FishLO } from '#config/table/fishing';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fishPrice } from '#rules/fishing/tank';
import { i18n } from '#runtime/i18n';
import { FishingModule } from './FishingModule';
import { lossWords } from './fishWords';
import { tankRequests } from './tankRequests';

type Fish = Fish_GameDef_S2C;

/** Sells fish of the tank after a dialog that names the price, and the attributes that the heroes lose. */
export function askToSell(fish: readonly Fish[]): void {
  const price = fish.reduce((sum, { code }) => sum + fishPrice(code), 0);
  const [first] = fish;
  if (!first) return;
  const commonTips =
    fish.length > 1
      ? i18n('是否出售这${0}条鱼，价格为${1}鱼币', fish.length, price)
      : i18n('是否出售${0}，价格为${1}鱼币', i18n(FishLO.get(first.code)?.name ?? ''), price);
  const loss = lossWords(fish);
  CommonModule.Ins.showCommonTip({
    commonTips,
    commonTips2: loss && i18n('英雄将失去：${0}', loss),
    onConfirm: () => {
      // In a full tank, auto fishing replaces fish while the dialog is open.
      const uuids = fish.map(({ uuid }) => uuid).filter((uuid) => FishingModule.Ins.getFish(uuid));
      if (uuids.length) tankRequests.sell(uuids);
      else PopMgr.Ins.addMidMsg(i18n('已经卖掉了'));
    },
  });
}
