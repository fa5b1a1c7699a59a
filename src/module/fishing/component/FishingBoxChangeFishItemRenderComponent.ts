import { FishLO } from '#config/table/fishing';
import { GameButton } from '#extension/game/GameButton';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { i18n } from '#runtime/i18n';
import { FishingModule } from '../FishingModule';
import { tankRequests } from '../tankRequests';
import { FishingBoxChangeView } from '../views';
import { BoxedFishRow } from './BoxedFishRow';

const nameOf = (code = 0) => i18n(FishLO.get(code)?.name ?? '');

/** The catch, or a fish of the tank that could be sold to make room for it. */
export class FishingBoxChangeFishItemRenderComponent extends BoxedFishRow {
  private readonly rowParts = this.optionalParts({ btn_change: GameButton });

  override onLoad(): void {
    super.onLoad();
    const { btn_change } = this.rowParts;
    if (btn_change) this.onTap(btn_change, this.askToSwap);
  }

  private askToSwap(): void {
    const { uuid, code } = this.data;
    const oldName = nameOf(code);
    const newName = nameOf(FishingModule.Ins.currentfish?.code);
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('是否将${0}更换为${1}，并出售${2}', oldName, newName, oldName),
      onConfirm: () => tankRequests.swap(uuid, () => UIMgr.Ins.close(FishingBoxChangeView)),
    });
  }
}
