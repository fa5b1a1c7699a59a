import type { RewardCellData } from '#component/ui/item/CommonRewardBaseItem';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { RewardList } from '#framework/service/entity/RewardList';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

export interface CommonRewardPreviewData {
  entityList: RewardList;
  tip?: string;
}

/** Number of things in a row. */
const COLUMNS = 4;
/** Visible rows of longer lists. The cut row shows that the list scrolls. */
const VISIBLE_ROWS = 2.35;
const TITLE = 'ui_jiangliyulan_1_01';

/** Shows what the player could get, without giving it. */
export class CommonRewardPreviewView extends BasePanel<CommonRewardPreviewData> {
  override skinName = ResPathUtils.getPrefabPath('view/entites/commonRewardPreviewView');
  override useDefaultAnimation = false;
  private readonly ui = this.parts({
    titleEffect: GameSpine,
    lb_tip: Label,
    scrollView: ScrollView,
    list: ListView,
  });

  override init(): void {
    this.ui.titleEffect.source = ResPathUtils.getNewUIEffectPath(TITLE);
  }

  override initRunData(): void {
    this.ui.titleEffect.play(TITLE, false, true);
    AudioMgr.Ins.playSound(AudioConfig.UI_Reward_Preview);
  }

  override updateView(data?: CommonRewardPreviewData): void {
    if (!data) return;
    const { lb_tip, scrollView, list } = this.ui;
    const entries = data.entityList.entites;
    lb_tip.string = data.tip ?? '';
    lb_tip.node.active = Boolean(data.tip);
    const height = list.cells.size[1];
    const fits = entries.length <= COLUMNS;
    scrollView.node.height = fits ? height : height * VISIBLE_ROWS;
    list.setData(entries.map((entityLoader): RewardCellData => ({ entityLoader, rate: 0 })));
    scrollView.contentPosition = { x: 0, y: 0 };
  }
}
