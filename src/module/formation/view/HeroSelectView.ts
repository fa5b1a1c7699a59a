import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { inOrder } from '#module/hero/heroOrder';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isSameKind } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';
import { HeroRebornPutDownPanel } from '../views';
import { HeroChoicePanel } from './HeroChoicePanel';

export interface HeroSelectData {
  /** The hero that leaves its team. */
  originUuid: string;
  /** The hero who is chosen at first. */
  targetUuid?: string;
  /** The heroes to choose from; by default all of the player's. */
  heroList?: Iterable<Hero_GameDef_S2C>;
  getHeroInfoFunc?: (uuid: string) => Hero_GameDef_S2C | undefined;
  /** Replace the buttons' actions, which by default change the main team. */
  clickPutDownBtnFunc?: () => void;
  clickOkBtnFunc?: (uuid: string) => void;
}

/** Lets a hero leave its team, or be replaced by another one that takes over its level and equipment. */
export class HeroSelectView extends HeroChoicePanel<HeroSelectData> {
  override skinName = 'formation/prefabs/heroChangePutDownConfirmPanel';

  override initRunData(data: HeroSelectData): void {
    super.initRunData(data);
    this.targetUuid = data.targetUuid ?? '';
  }

  protected get originUuid(): string {
    return this.params.originUuid;
  }

  protected heroOf(uuid: string): Hero_GameDef_S2C | undefined {
    const { getHeroInfoFunc } = this.params;
    return getHeroInfoFunc ? getHeroInfoFunc(uuid) : HeroModule.Ins.getHero(uuid);
  }

  /** Leaves out heroes whose kind remains in the main team, as it takes only one of each. */
  protected listCandidates(): Hero_GameDef_S2C[] {
    const { heroList, originUuid } = this.params;
    if (heroList) return inOrder(heroList);
    const remaining = HeroModule.Ins.teamHeroes.filter(({ uuid }) => uuid !== originUuid);
    return inOrder(HeroModule.Ins.heroList).filter(
      ({ uuid, code }) => !remaining.some((hero) => hero.uuid !== uuid && isSameKind(hero.code, code)),
    );
  }

  protected tipOf(origin: string, target: string): string {
    return i18n`将${origin}的等级装备100%转移至${target}`;
  }

  protected onOk(targetUuid: string): void {
    const { originUuid, clickOkBtnFunc } = this.params;
    if (clickOkBtnFunc) clickOkBtnFunc(targetUuid);
    else HeroModule.Ins.dispatchEvent(EHeroEventType.ChangePutDown, originUuid, targetUuid);
  }

  protected onPutDown(): void {
    const { originUuid: heroUuid, clickPutDownBtnFunc } = this.params;
    if (clickPutDownBtnFunc) clickPutDownBtnFunc();
    else if (HeroModule.Ins.onPosCount <= 1) PopMgr.Ins.show(i18n('不能下阵所有英雄'));
    else if (HeroUtils.isCanRebornPutDownHero(heroUuid)) {
      UIMgr.Ins.open(HeroRebornPutDownPanel, UILayerType.View, { heroUuid });
    } else HeroModule.Ins.dispatchEvent(EHeroEventType.NormalPutDown, heroUuid);
  }
}
