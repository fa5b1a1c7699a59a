import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroDermaLO } from '#config/table/heroes';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { HeroDermaModule, HeroDermaModuleEventType } from '../HeroDermaModule';
import { looksOfHero } from '../looksOf';
import { skinRequests } from '../skinRequests';
import { NewHeroSkinGetPanel } from '../views';
import { LooksPanel } from './LooksPanel';

/** The wardrobe of one of the player's heroes. */
export class HeroSkinPanel extends LooksPanel<{ heroUuid: string }> {
  override skinName = 'heroDerma/prefabs/heroSkinPanel';
  private readonly ui = this.parts({ operateBtn: ColorCostBtnComponent });
  private uuid = '';

  /** Starts with a skin that can be activated, otherwise with the look that the hero wears. */
  override initRunData({ heroUuid }: { heroUuid: string }): void {
    this.uuid = heroUuid;
    const { hero } = this;
    if (!hero) return;
    const looks = looksOfHero(hero);
    const affordable = looks.findIndex(({ canActive }) => canActive);
    this.setLooks(looks, affordable < 0 ? looks.findIndex(({ dressed }) => dressed) : affordable);
  }

  override addEvents(): void {
    this.onTap(this.ui.operateBtn, this.onOperate);
    this.hear(HeroDermaModule.Ins, HeroDermaModuleEventType.DermaInfoUpdate, this.redraw);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.redraw);
    hearHeld(this, this.redraw);
  }

  protected override drawLook(): void {
    super.drawLook();
    const { operateBtn } = this.ui;
    const { chosen } = this;
    if (!chosen) return;
    const { avaCfg, isDefault, dressed, actived, hasDot } = chosen;
    operateBtn.node.active = !(isDefault && dressed);
    NoticeMgr.Ins.setNoticeImg(operateBtn.node, hasDot);
    if (actived) {
      operateBtn.string = i18n(dressed ? '卸 下' : '装 扮');
      operateBtn.costs = [];
      return;
    }
    operateBtn.string = i18n('激 活');
    operateBtn.costs = readJson(HeroDermaLO.get(avaCfg.code)?.costs);
  }

  private get hero(): Hero_GameDef_S2C | undefined {
    return HeroModule.Ins.getHero(this.uuid);
  }

  private redraw(): void {
    if (this.hero) this.setLooks(looksOfHero(this.hero));
  }

  private onOperate(): void {
    const { chosen, hero, uuid } = this;
    if (!chosen || !hero) return;
    const { avaCfg, isDefault, dressed, actived } = chosen;
    if (!actived) {
      this.activate(avaCfg.code, hero.code);
      return;
    }
    const takesOff = isDefault || dressed;
    const skin = HeroDermaModule.Ins.checkHasGetSkin(takesOff ? hero.dermaCode : avaCfg.code);
    if (!skin) return;
    const end = (failure?: RequestFailure) =>
      failure || PopMgr.Ins.show(i18n(dressed ? '卸下成功' : '装扮成功'));
    if (takesOff) skinRequests.putDown(skin, uuid, end);
    else skinRequests.putOn(skin, uuid, end);
  }

  private activate(avatarCode: number, heroCode: number): void {
    if (!EntityDataLoader.Ins.checkEnough(readJson(HeroDermaLO.get(avatarCode)?.costs), true)) return;
    skinRequests.activate(avatarCode, (failure) => {
      if (!failure) UIMgr.Ins.open(NewHeroSkinGetPanel, UILayerType.View, { heroCode, avatarCode });
    });
  }
}
