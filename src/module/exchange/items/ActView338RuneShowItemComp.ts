import type { RuneLO } from '#config/table/gear';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { HeroModule } from '#module/hero/HeroModule';
import { RuneRow } from '#module/rune/items/RuneRow';
import { RuneModule, RuneModuleEventType } from '#module/rune/RuneModule';
import { spareNumOf } from '#module/rune/runeValues';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { captioned, i18n } from '#runtime/i18n';
import type { RuneSelect_Type } from '../view/ActView338RuneSelect';

export interface SwapRune {
  /** The player's rune. Missing for runes that are offered in exchange. */
  readonly runeData?: Rune_GameDef_S2C;
  readonly runeConfig: RuneLO;
  readonly level: number;
  readonly type: number;
  /** 1: the player's rune isn't worn, so it can be exchanged. */
  readonly weared: number;
  readonly runeSelectType: RuneSelect_Type;
}

/** One of the player's runes to exchange, or a rune to get for it. */
export class ActView338RuneShowItemComp extends RuneRow<SwapRune> {
  private readonly ui = this.parts({ btn: CommonButtonComponent, runeNum: Label });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn, this.choose);
  }

  override dataChanged(): void {
    const { btn, runeNum } = this.ui;
    const { runeData, runeConfig } = this.data;
    const { wearer, isChosen } = this;
    this.drawRune(runeConfig);
    const ground = this.getComponent(GameSprite);
    if (ground) ground.source = isChosen ? 'kit/card_gold' : 'kit/card';
    btn.string = i18n(runeData ? (isChosen ? '已放入' : '放 入') : isChosen ? '已选择' : '选 择');
    btn.color = isChosen || wearer ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    runeNum.string = wearer ? `(${wearer})` : runeData ? captioned(i18n('数量：'), runeData.num) : '';
  }

  /** Name of the hero who wears the rune, or an empty text. */
  private get wearer(): string {
    const uuid = this.data.runeData?.heroUuid;
    const hero = uuid ? HeroModule.Ins.getHero(uuid) : undefined;
    return hero ? (HeroModule.Ins.getHeroNameFromCode(hero.code) ?? '') : '';
  }

  private get isChosen(): boolean {
    const { runeData, runeConfig } = this.data;
    const { actOriginRuneUuid, actTargetRuneCode } = ActivityModule.Ins;
    return runeData ? runeData.uuid === actOriginRuneUuid : runeConfig.code === actTargetRuneCode;
  }

  private choose(): void {
    const { runeData, runeConfig } = this.data;
    if (runeData && !spareNumOf(runeData)) {
      PopMgr.Ins.show(i18n('未穿戴的符文才可放入进行置换'));
      return;
    }
    if (this.isChosen) {
      PopMgr.Ins.show(i18n(runeData ? '该符文已放入' : '该符文已选择'));
      return;
    }
    const store = ActivityModule.Ins;
    if (runeData) store.actOriginRuneUuid = runeData.uuid;
    else store.actTargetRuneCode = runeConfig.code;
    // Code 0 is no activity's: only the page of the rune exchange redraws, because it accepts all codes.
    store.dispatchEvent(ActivityModuleEventType.DATA_UPDATE, 0, undefined);
    RuneModule.Ins.dispatchEvent(RuneModuleEventType.CloseView);
  }
}
