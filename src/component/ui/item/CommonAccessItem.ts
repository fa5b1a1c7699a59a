import { WayLO } from '#config/table/items';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';

export interface AccessData {
  wayCode?: number;
  /** Called after the player has followed the way. */
  callBack?: () => void;
}

/** One way to get a thing, or the note that there is none. */
export class CommonAccessItem extends BaseItemRender<AccessData> {
  private readonly ui = this.parts({ words: Label, go: GameButton });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.go, this.go);
  }

  override dataChanged(): void {
    const { way, ui } = this;
    ui.words.string = way?.desc ?? i18n('暂无获取途径');
    ui.go.node.active = Boolean(way?.moduleId);
    if (way?.moduleId) UIUtils.setGrey(ui.go.node, !UnlockMgr.Ins.checkPass(way.moduleId).allow);
  }

  private get way(): WayLO | undefined {
    const { wayCode } = this.data;
    return wayCode ? WayLO.get(wayCode) : undefined;
  }

  /** Jumps to the feature. A locked one shows what unlocks it. */
  private go(): void {
    const { moduleId = 0, page = 0 } = this.way ?? {};
    if (!moduleId || !UnlockMgr.Ins.checkPass(moduleId, true).allow) return;
    const { callBack } = this.data;
    JumpMgr.Ins.jumpTo(moduleId, page || undefined);
    callBack?.();
  }
}
