import type { Pair } from '#config/column/columns';
import type { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { GrowthKind, offersLevels, stepOfHero } from '../growthStep';
import { HeroModule } from '../HeroModule';
import { HeroUtils } from '../HeroUtils';
import { heroRequests } from '../heroRequests';
import { MAIN_ATTRIBUTES } from '../view/heroValues';
import { HeroUpSectionView } from '../views';
import { showGains } from './growthButton';

/**
 * Handles a tap on a hero's upgrade button: buys the next levels, or opens the panel for the next section. `shown`
 * returns the hero beside the button, and `capped` is the message for one who has reached the summoner's level.
 */
export function raiseHero(shown: () => Hero_GameDef_S2C | undefined, button: Node, capped: string): void {
  const { uuid = '' } = shown() ?? {};
  const hero = HeroModule.Ins.getHero(uuid);
  if (!hero) return;
  const { kind, cost } = stepOfHero(hero);
  if (kind === GrowthKind.Section) {
    UIMgr.Ins.open(HeroUpSectionView, UILayerType.View, [{ heroPB: hero }]);
    return;
  }
  if (kind === GrowthKind.Top) PopMgr.Ins.show(i18n('已满级'));
  else if (!HeroUtils.checkCanUpLevelWithMaster(hero)) PopMgr.Ins.show(i18n(capped));
  else if (EntityDataLoader.Ins.checkEnough(cost, true)) {
    heroRequests.upgradeGate.whenFree(() => {
      if (shown()?.uuid === uuid) buyLevels(uuid, shown, button);
    }, uuid);
  }
}

function buyLevels(uuid: string, shown: () => Hero_GameDef_S2C | undefined, button: Node): void {
  const hero = HeroModule.Ins.getHero(uuid);
  const step = hero && stepOfHero(hero);
  if (!step || !offersLevels(step)) return;
  const { levels, cost } = step;
  heroRequests.levelUp(uuid, levels, (failure) => {
    // The button's screen may have been closed meanwhile, or show another hero.
    if (failure || !button.isValid || !button.activeInHierarchy || shown()?.uuid !== uuid) return;
    const grown = HeroModule.Ins.getHero(uuid);
    if (grown) showGains(button, levels, cost, gainsOf(hero, grown));
  });
}

/** Attributes are stored in hundredths. */
const SCALE = 100;

/**
 * Gains of the main attributes, rounded as on the hero's page. They come from the server's records, as runes, sections
 * and more affect them.
 */
function gainsOf(before: Hero_GameDef_S2C, now: Hero_GameDef_S2C): Pair[] {
  return MAIN_ATTRIBUTES.map((type): Pair => {
    const [old, grown] = [before, now].map(({ attr }) => Math.floor((attr.getValue(type) ?? 0) / SCALE));
    return [type, (grown - old) * SCALE];
  });
}
