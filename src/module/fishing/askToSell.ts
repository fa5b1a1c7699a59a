import { FishLO } from '#config/table/fishing';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonTipsDialog } from '#module/common/views';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fishPrice } from '#rules/fishing/tank';
import { i18n } from '#runtime/i18n';
import { lossWords } from './fishWords';
import { tankRequests } from './tankRequests';

type Fish = Fish_GameDef_S2C;

const CONFIRMED = 1;

/** Opens a dialog with a question, and calls `act` if the player agrees. */
export function askFirst(question: string, act: () => void, hint = ''): void {
  UIMgr.Ins.open(CommonTipsDialog, UILayerType.View, {
    commonTips: question,
    commonTips2: hint,
    clickCB: ({ type }) => {
      if (type === CONFIRMED) act();
    },
  });
}

/** Sells fish of the tank after a dialog that names the price, and the attributes that the heroes lose. */
export function askToSell(fish: readonly Fish[]): void {
  const price = fish.reduce((sum, { code }) => sum + fishPrice(code), 0);
  const [first] = fish;
  if (!first) return;
  const question =
    fish.length > 1
      ? i18n('是否出售这${0}条鱼，价格为${1}鱼币', fish.length, price)
      : i18n('是否出售${0}，价格为${1}鱼币', i18n(FishLO.get(first.code)?.name ?? ''), price);
  const loss = lossWords(fish);
  const sell = () => tankRequests.sell(fish.map(({ uuid }) => uuid));
  askFirst(question, sell, loss && i18n('英雄将失去：${0}', loss));
}
