import type { RewardCellData } from '#component/ui/item/CommonRewardBaseItem';
import { HangUpLO } from '#config/table/hangUp';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';

export interface SectionToPreview {
  readonly sectionID: number;
}

const TITLE = 'ui_jiangliyulan_1_01';
/** Height of the panel without rewards. */
const BASE_HEIGHT = 173;
const LINE_HEIGHT = 30;
const CELL_WIDTH = 175;
const ROW_HEIGHT = 225;
const COLUMNS = 4;

/** Previews the rewards of a section, and those of a later one. */
export class HangupRewardPreviewView extends BasePanel<SectionToPreview> {
  override skinName = 'hangup/prefabs/view/hangupRewardPreviewView';
  override useDefaultAnimation = false;
  private readonly ui = this.parts({
    main: Node,
    sp_title: GameSpine,
    lb_tips: Label,
    ScrollListView: ScrollView,
    content: ListView,
    space: Node,
    lb_tips_2: Label,
    ScrollListView2: ScrollView,
    content2: ListView,
    lb_tipsxx: Node,
  });

  override init(): void {
    this.ui.sp_title.source = ResPathUtils.getNewUIEffectPath(TITLE);
  }

  override initRunData({ sectionID }: SectionToPreview): void {
    const { ui } = this;
    ui.sp_title.play(TITLE, false, true);
    AudioMgr.Ins.playSound(AudioConfig.UI_Reward_Preview);
    const later = HangUpLO.get(sectionID)?.rewardsShow ?? 0;
    let height = BASE_HEIGHT + this.list(sectionID, ui.lb_tips, ui.ScrollListView, ui.content);
    if (later) height += LINE_HEIGHT + this.list(later, ui.lb_tips_2, ui.ScrollListView2, ui.content2);
    for (const node of [ui.space, ui.lb_tips_2.node, ui.ScrollListView2.node]) node.active = later > 0;
    ui.main.height = height;
    ui.lb_tipsxx.y = -height / 2 - 100;
  }

  /** Fills a list with a section's rewards, and returns the height that it takes. */
  private list(section: number, words: Label, frame: ScrollView, cells: ListView): number {
    const rewards = HangUpLO.get(section)?.rewards?.entites ?? [];
    words.string = i18n('通关第${0}关卡时，可领取以下奖励', section);
    const isOneRow = rewards.length <= COLUMNS;
    frame.node.setSize(
      CELL_WIDTH * Math.min(rewards.length, COLUMNS),
      isOneRow ? ROW_HEIGHT : 2 * ROW_HEIGHT,
    );
    cells.node.width = frame.node.width;
    cells.setData(Array.from(rewards, (entityLoader): RewardCellData => ({ entityLoader, rate: 0 })));
    frame.contentPosition = { x: 0, y: 0 };
    return LINE_HEIGHT + frame.node.height;
  }
}
