import type { RuneLO } from '#config/table/gear';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { captioned, i18n } from '#runtime/i18n';
import { runeRequests } from '../runeRequests';
import { RuneRow } from './RuneRow';

export interface RuneChoice {
  readonly runeData: Rune_GameDef_S2C;
  readonly runeConfig: RuneLO;
  readonly level: number;
  readonly type: number;
  readonly heroUUid: string;
  readonly pos: number;
  /** Whether the place holds a rune. */
  readonly have: boolean;
  /** Only for a numbered team, which has its own record of worn runes. */
  readonly team?: { readonly isWorn: boolean; readonly num: number; change(): void };
}

/** Row for a rune that a hero can wear in a place, or wears there. */
export class RuneShowItemComp extends RuneRow<RuneChoice> {
  private readonly ui = this.parts({ btn: CommonButtonComponent, runeNum: Label });

  private get isWorn(): boolean {
    const { heroUUid, runeData, team } = this.data;
    return team ? team.isWorn : heroUUid === runeData.heroUuid;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn, this.onButton);
  }

  override dataChanged(): void {
    const { runeData, runeConfig, have, team } = this.data;
    const { btn, runeNum } = this.ui;
    const { isWorn } = this;
    this.drawRune(runeConfig);
    const ground = this.getComponent(GameSprite);
    if (ground) ground.source = isWorn ? 'kit/card_gold' : 'kit/card';
    btn.string = i18n(isWorn ? '拆 卸' : have ? '替 换' : '穿 戴');
    btn.color = isWorn ? BTN_COLOR.GREEN : BTN_COLOR.YELLOW;
    runeNum.node.active = !isWorn;
    runeNum.string = captioned(i18n('数量：'), team?.num ?? runeData.num);
  }

  private onButton(): void {
    const { heroUUid: heroUuid, pos, runeData, team } = this.data;
    const wearing = { uuid: runeData.uuid, heroUuid, pos };
    if (team) team.change();
    else if (this.isWorn) runeRequests.putDown(wearing);
    else runeRequests.putOn(wearing);
  }
}
