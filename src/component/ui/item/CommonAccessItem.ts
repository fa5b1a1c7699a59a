import { WayLO } from '#config/table/items';
import type { Label } from '#engine/text/Label';
import { BtnEventType, type GameButton } from '#extension/game/GameButton';
import { i18n } from '#framework/runtime/i18n';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';

export interface AccessData {
  wayCode?: number;
  /** After the player has taken the way. */
  callBack?: () => void;
}

/** One way to get a thing. Without a way it says so. */
export class CommonAccessItem extends BaseItemRender<AccessData> {
  static settings: readonly string[] = ['words', 'button'];

  words: Label | undefined;
  button: GameButton | undefined;

  override onEnable(): void {
    super.onEnable();
    this.button?.addListener(BtnEventType.OnTouchTap, this.go, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.button?.removeListener(BtnEventType.OnTouchTap, this.go, this);
  }

  override dataChanged(): void {
    const { way } = this;
    if (this.words) this.words.string = way?.desc ?? i18n('暂无获取途径');
    const { button } = this;
    if (!button) return;
    button.node.active = Boolean(way?.moduleId);
    if (way?.moduleId) UIUtils.setGrey(button.node, !UnlockMgr.Ins.checkPass(way.moduleId).allow);
  }

  private get way(): WayLO | undefined {
    const { wayCode } = this.data;
    return wayCode ? WayLO.get(wayCode) : undefined;
  }

  /** A closed feature says what opens it. */
  private go(): void {
    const feature = this.way?.moduleId;
    if (!feature || !UnlockMgr.Ins.checkPass(feature, true).allow) return;
    const { callBack } = this.data;
    JumpMgr.Ins.jumpTo(feature);
    callBack?.();
  }
}
