import type { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GrowthKind, offersLevels } from '#module/hero/growthStep';
import { showGains } from '#module/hero/items/growthButton';
import { i18n } from '#runtime/i18n';
import { SummonerUtils } from '../SummonerUtils';
import { summonerRequests } from '../summonerRequests';
import { gainsSince, stepOfSummoner, summonerAttributes, summonerState } from '../summonerStep';
import { SummonerUpSectionPanel } from '../views';

/**
 * Handles a tap on the button that raises the summoner: buys the next levels and shows the gains, or opens the panel
 * for the next section.
 */
export function raiseSummoner(button: Node): void {
  const { kind, cost } = stepOfSummoner();
  if (kind === GrowthKind.Section) {
    UIMgr.Ins.open(SummonerUpSectionPanel, UILayerType.View);
    return;
  }
  const { maxLevel, limit, heroes } = SummonerUtils.getTrueMaxLevel();
  if (kind === GrowthKind.Top) PopMgr.Ins.show(i18n('已满级'));
  else if (summonerState().level >= maxLevel) PopMgr.Ins.show(i18n`需要背包中${heroes}个宠物达到${limit}级`);
  else if (EntityDataLoader.Ins.checkEnough(cost, true))
    summonerRequests.growthGate.whenFree(() => buyLevels(button));
}

function buyLevels(button: Node): void {
  const step = stepOfSummoner();
  if (!offersLevels(step)) return;
  const { levels, cost } = step;
  const before = summonerAttributes();
  summonerRequests.levelUp(levels, (failure) => {
    // The button's screen may have been closed meanwhile.
    if (!failure && button.isValid && button.activeInHierarchy) {
      showGains(button, levels, cost, gainsSince(before));
    }
  });
}
