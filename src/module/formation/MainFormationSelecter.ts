import type { FormationState, Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroPutDownType, type PutDown, type PutOn } from '#component/hero/putOnAndDown';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { inOrder } from '#module/hero/heroOrder';
import { awaitGains } from '#module/net/lateGains';
import { PlayerModule } from '#module/player/PlayerModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { PutDownType } from '#proxy/proto/HeroProto';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { i18n } from '#runtime/i18n';
import { BattleFormationModule } from './BattleFormationModule';
import { BattleFormationUtil } from './BattleFormationUtil';
import { mayJoin, ofProfession } from './candidates';
import type { IFormationSelecter } from './IFormationSelecter';
import { TeamFormationModule } from './TeamFormationModule';
import { HeroSelectView } from './views';

const serverTypes: Partial<Record<HeroPutDownType, PutDownType>> = {
  [HeroPutDownType.Rollback]: PutDownType.Rollback,
  [HeroPutDownType.Change]: PutDownType.Change,
};

/** For changes of the main team. Each opening of the editor makes its own selecter. */
const gate = new RequestGate();

/** Rules and changes of the main team. */
export class MainFormationSelecter implements IFormationSelecter {
  readonly gate = gate;

  getUuid2PosMap(): Record<string, number> {
    return HeroModule.Ins.getUuid2BattlePosMap();
  }

  getHeroShowLists(profession: number): Hero_GameDef_S2C[] {
    return ofProfession(inOrder(HeroModule.Ins.heroList), profession);
  }

  getFightCap(): string {
    return NumberFormatUtils.formatNumStyle1(PlayerModule.Ins.playerInfo?.fightCap ?? 0);
  }

  tryPutOnHero(wish: Wish): void {
    if (!mayJoin(wish, this.getUuid2PosMap())) return;
    HeroModule.Ins.dispatchEvent(EHeroEventType.NormalPutOn, wish.uuid);
  }

  putOnUnseen(wish: Wish): void {
    const { uuid, pos = HeroModule.Ins.firstEmptyPos } = wish;
    if (!pos || !mayJoin(wish, this.getUuid2PosMap())) return;
    this.ask((args) => HeroProxy.Ins.HeroPutOnRequest({ uuid, pos }, args));
  }

  /** For a hero with levels, the player can choose a successor who takes them over. */
  tryPutDownHero(uuid: string): void {
    if (HeroUtils.isCanRebornPutDownHero(uuid)) {
      UIMgr.Ins.open(HeroSelectView, UILayerType.View, { originUuid: uuid });
    } else if (HeroModule.Ins.onPosCount > 1) {
      HeroModule.Ins.dispatchEvent(EHeroEventType.NormalPutDown, uuid);
    } else PopMgr.Ins.show(i18n('不能下阵所有英雄'));
  }

  putDownUnseen(uuid: string): void {
    if (HeroUtils.isCanRebornPutDownHero(uuid) || HeroModule.Ins.onPosCount <= 1) return;
    this.onHeroPutDown(uuid, { uuid, type: HeroPutDownType.Normal });
  }

  onHeroPutOn(uuid: string, _state: FormationState, { pos }: PutOn & { pos: number }): void {
    this.ask((args) => HeroProxy.Ins.HeroPutOnRequest({ uuid, pos }, args));
  }

  onHeroPutDown(uuid: string, { type, replaceHeroUuid: replaceUuid }: PutDown): void {
    const message = { uuid, type: serverTypes[type] ?? PutDownType.Normal, replaceUuid };
    const isExchange = replaceUuid !== undefined && HeroModule.Ins.isHeroOnFormation(replaceUuid);
    const [heroName, otherName] = [uuid, replaceUuid ?? ''].map((id) => {
      return HeroModule.Ins.getHeroNameFromCode(HeroModule.Ins.getHero(id)?.code ?? 0) ?? '';
    });
    this.ask(
      (args) => HeroProxy.Ins.HeroPutDownRequest(message, args),
      () => {
        if (isExchange) PopMgr.Ins.show(i18n`${heroName}和${otherName}交换了位置`);
        // The new level of a reset hero or of a successor also counts in the other teams.
        if (!replaceUuid && type !== HeroPutDownType.Rollback) return;
        if (BattleFormationUtil.isTeamUnlock(1)) BattleFormationModule.Ins.renew();
        TeamFormationModule.Ins.onUpdateData();
      },
      // A reset returns what was spent on the hero.
      type === HeroPutDownType.Rollback ? awaitGains : undefined,
    );
  }

  onHeroSwap(_first: number, _second: number, { formation: places }: FormationState): void {
    const formation = Object.fromEntries(Object.entries(places).map(([uuid, pos]) => [pos, uuid]));
    this.ask((args) => HeroProxy.Ins.HeroChangeFormationRequest({ formation }, args));
  }

  /** Sends one change at a time. If it fails or another one is pending, the editor shows the old team again. */
  private ask(
    send: (args: unknown[]) => void,
    done?: () => void,
    onFailure?: (failure: RequestFailure) => void,
  ): void {
    const resetEditor = () => HeroModule.Ins.dispatchEvent(EHeroEventType.RefreshFormationViewModel);
    if (gate.mustWait()) {
      resetEditor();
      return;
    }
    gate.ask(send, (failure) => {
      if (!failure) {
        done?.();
        return;
      }
      resetEditor();
      onFailure?.(failure);
    });
  }
}
