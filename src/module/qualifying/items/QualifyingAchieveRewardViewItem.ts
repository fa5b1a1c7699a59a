import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { QualifyingUtils } from '../QualifyingUtils';
import { QualifyingStageItem } from './QualifyingStageItem';

export enum QualifyingAchieveState {
  /** Earned, not yet claimed. */
  CanGet = 0,
  CantGet = 1,
  Received = 2,
}

export interface LeaguePrize {
  /** Lowest level that earns the prize. */
  readonly level: number;
  readonly rewards: readonly EntityLike[];
  readonly state: QualifyingAchieveState;
  readonly code: number;
  readonly onClickGetBtn: (code: number, level: number) => void;
}

/** A league, and the prize for reaching it. The screen handles the button's taps. */
export class QualifyingAchieveRewardViewItem extends BaseItemRender<LeaguePrize> {
  private readonly ui = this.parts({
    stageNode: QualifyingStageItem,
    rewardList: ListView,
    getBtn: CommonButtonComponent,
    bgImg: GameSprite,
    stageName: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.getBtn, () => {
      const { code, level, onClickGetBtn } = this.data;
      onClickGetBtn(code, level);
    });
  }

  override dataChanged(): void {
    const { ui } = this;
    const { level, rewards, state } = this.data;
    const isReady = state === QualifyingAchieveState.CanGet;
    ui.stageNode.level = level;
    ui.stageName.string = QualifyingUtils.getLevelCfg(level)?.strName ?? '';
    ui.rewardList.setData([...rewards]);
    const isReceived = state === QualifyingAchieveState.Received;
    for (const { node } of [ui.stageNode, ui.rewardList]) UIUtils.setGrey(node, isReceived);
    ui.getBtn.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.getBtn.string = i18n(isReceived ? '已领取' : '领取');
    ui.bgImg.source = ResPathUtils.getCommonTexturePath(
      isReady ? 'common/phb_img_mcdi2' : 'common/common_img_touxiangditu',
    );
  }
}
